// Maps colours by their brightness, as far as amount says.
in vec2 place;
out vec4 result;

uniform sampler2D picture;
uniform sampler2D ramp;
uniform float amount;

void main()
{
	vec4 color = texture(picture, place);
	float brightness = dot(color.rgb, vec3(.299, .587, .114));
	// Never a smaller copy of the ramp, which would be chosen along edges and mixes all its colours.
	vec3 mapped = textureLod(ramp, vec2(brightness * .996 + .002, .5), 0.).rgb;
	result = vec4(mix(color.rgb, mapped, amount), color.a);
}
