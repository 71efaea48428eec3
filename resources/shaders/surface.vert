// Places a vertex. Colours arrive multiplied with their opacity.
in vec3 position;
in vec4 color;
in vec2 uv;
in vec2 edge;
in vec3 normal;

uniform mat4 viewProjection;
uniform mat4 toWorld;
uniform vec4 tint;
uniform vec4 uvPlace; // scale, offset

out vec4 paint;
out vec2 place;
#ifdef TEXT
out vec2 glyphEdge;
#endif
#if defined(LIT) || defined(SHADOWED) || defined(MASKED)
out vec3 world;
#endif
#ifdef LIT
out vec3 facing;
#endif

void main()
{
	vec4 there = toWorld * vec4(position, 1.);
	gl_Position = viewProjection * there;
	paint = color * tint;
	place = uv * uvPlace.xy + uvPlace.zw;
#ifdef TEXT
	glyphEdge = edge;
#endif
#if defined(LIT) || defined(SHADOWED) || defined(MASKED)
	world = there.xyz;
#endif
#ifdef LIT
	facing = mat3(toWorld) * normal;
#endif
}
