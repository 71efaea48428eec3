// Colours a surface. Which of its abilities it has is decided when it is compiled: see Painter.
in vec4 paint;
in vec2 place;
#ifdef EDGES
in float cover;
#endif
out vec4 result;

#if defined(TEXTURE) || defined(TEXT)
uniform sampler2D picture;
#endif

#ifdef CASTING
uniform float depthOfView;
#endif

#ifdef TEXT
in vec2 glyphEdge;
#endif

#if defined(LIT) || defined(MASKED)
in vec3 world;
#endif

#ifdef MASKED
uniform sampler2D mask;
uniform vec4 maskRect; // left, bottom, width, height in the world
uniform float maskInverted;

float Mask()
{
	return abs(maskInverted - texture(mask, (world.xy - maskRect.xy) / maskRect.zw).a);
}
#endif

#ifdef FIRE
uniform sampler2D fireTexture;
uniform float fire;
uniform float time;

// The picture repeats as its own mirror image, so that it needs no matching edges.
vec3 Flames(vec2 at)
{
	return texture(fireTexture, abs(mod(at, 2.) - 1.)).rgb;
}

// Flames lick upwards over the surface in two layers of different speed; between them it is charred.
vec4 Burn(vec4 cold)
{
	vec3 slow = Flames(world.xy * .31 + vec2(.04 * sin(time * 1.3), -time * .22));
	vec3 fast = Flames(world.xy * .47 + vec2(.37, -time * .41));
	vec3 flames = slow * fast * 1.5 + .25 * (slow + fast);
	float heat = smoothstep(.1, .7, .5 * (slow.g + fast.g));
	vec3 burning = cold.rgb * .3 + flames * (.3 + .6 * heat) * cold.a;
	return vec4(mix(cold.rgb, burning, fire), cold.a);
}
#endif

#if defined(LIT) || defined(SHADOWED)
#ifdef SHADOWS
uniform highp sampler2D shadowMap;
in vec3 onShadowMap;
uniform float farthest;

// How much of the key light arrives, by how near surfaces towards the light are on average and how much that varies.
float Sunlight()
{
	vec2 near = texture(shadowMap, onShadowMap.xy).rg;
	float behind = max(min(onShadowMap.z, farthest) - near.x - .03, 0.);
	float variance = max(near.y - near.x * near.x, .0004);
	return clamp(1.15 * variance / (variance + behind * behind) - .15, 0., 1.);
}
#else
float Sunlight()
{
	return 1.;
}
#endif
#endif

#ifdef LIT
in vec3 facing;
uniform vec3 lightPlace;
uniform vec3 lightColor;
uniform vec3 ambientAbove;
uniform vec3 ambientBelow;
uniform vec4 eye; // a place, or with w = 0 a direction
uniform float shininess;
uniform float relief;
#ifdef NORMAL_MAP
uniform sampler2D normalMap;
#endif

// The picture's dark parts lie deeper.
vec3 Grain(vec3 n, vec4 here)
{
#ifdef TEXTURE
	vec2 texel = 1. / vec2(textureSize(picture, 0));
	float right = texture(picture, place + vec2(texel.x, 0.)).g;
	float up = texture(picture, place + vec2(0., texel.y)).g;
	n.xy += relief * vec2(here.g - right, here.g - up);
#endif
	return n;
}

// Light adds up in linear space; colours are stored as its square root.
vec4 Illuminate(vec4 surface, vec4 picture)
{
	vec3 n = normalize(facing);
#ifdef NORMAL_MAP
	vec3 bump = texture(normalMap, place).xyz * 2. - 1.;
	n.xy += bump.xy;
#endif
	if(relief > 0.)
		n = Grain(n, picture);
	n = normalize(n);
	vec3 toLight = normalize(lightPlace - world);
	vec3 toEye = normalize(eye.xyz - world * eye.w);
	float sun = Sunlight();
	float lit = max(dot(n, toLight), 0.) * sun;
	vec3 light = mix(ambientBelow, ambientAbove, n.y * .5 + .5) + lightColor * lit;

	float glint = max(dot(n, normalize(toLight + toEye)), 0.);
	// To the 60th and to the 9th power.
	float glint4 = glint * glint * glint * glint, glint8 = glint4 * glint4, glint16 = glint8 * glint8;
	float sharpGlint = glint16 * glint16 * glint16 * glint8 * glint4, softGlint = glint8 * glint;
	float shine = shininess * (sharpGlint * .7 + softGlint * .12) * (.25 + .75 * sun);
	float rim = 1. - max(dot(n, toEye), 0.);
	rim = rim * rim * rim * max(n.y * .6 + .5 - n.x * .4, 0.) * .35;

	vec3 linear = surface.rgb * surface.rgb * light + (shine * lightColor + rim * ambientAbove) * surface.a;
	return vec4(sqrt(linear), surface.a);
}
#endif

void main()
{
#ifdef TEXT
	float distance = texture(picture, place).r;
	result = paint * clamp((distance - glyphEdge.x) * glyphEdge.y + .5, 0., 1.);
#else
#ifdef COPIED
	result = texelFetch(picture, ivec2(gl_FragCoord.xy), 0);
#else
#ifdef TEXTURE
	vec4 color = texture(picture, place);
#else
	vec4 color = vec4(1.);
#endif
	result = color * paint;
#endif
#ifdef LIT
	result = Illuminate(result, color);
#endif
#ifdef FIRE
	result = Burn(result);
#endif
#ifdef SHADOWED
	// In the shade, colours are deeper.
	result.rgb *= mix(vec3(.52, .55, .62) + .22 * result.rgb, vec3(1.), Sunlight());
#endif
#ifdef MASKED
	result *= Mask();
#endif
#ifdef EDGES
	result *= cover;
#endif
#ifdef CASTING
	if(result.a < .5)
		discard;
	float away = (gl_FragCoord.z - .5) * depthOfView;
	result = vec4(away, away * away, 0., 1.);
#endif
#endif
}
