// The mean of the texels around a place, nearer ones counting more.
in vec2 place;
out vec4 result;

uniform sampler2D picture;

void main()
{
	vec2 texel = 1. / vec2(textureSize(picture, 0));
	// Each look falls between texels and so takes in four.
	vec2 near = texel * .6;
	vec2 far = texel * 2.4;
	result = .14 * (texture(picture, place + vec2(near.x, far.y)) + texture(picture, place + vec2(far.x, -near.y)) +
		texture(picture, place + vec2(-near.x, -far.y)) + texture(picture, place + vec2(-far.x, near.y))) +
		.11 * (texture(picture, place + near) + texture(picture, place - near) +
		texture(picture, place + vec2(near.x, -near.y)) + texture(picture, place + vec2(-near.x, near.y)));
}
