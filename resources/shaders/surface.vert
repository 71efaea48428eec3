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

#ifdef EDGES
in vec3 otherEnd;
in vec3 ownFacing;
in vec3 oppositeFacing;
in float side;
uniform vec4 eye;
uniform vec2 pixel; // its size on the screen
out float cover;
#endif

out vec4 paint;
out vec2 place;
#ifdef TEXT
out vec2 glyphEdge;
#endif
#if defined(LIT) || defined(MASKED)
out vec3 world;
#endif
#ifdef SHADOWS
// The light falls in parallel, so this needs no more work at each pixel.
uniform mat4 toShadowMap;
out vec3 onShadowMap;
#endif
#ifdef LIT
out vec3 facing;
#endif

#ifdef EDGES
// A strip of this width, in pixels, fades from the edge outwards: over the background, or into the neighbouring face.
const float Width = 1.2;

// Move the strip's outer vertices away from the face. Gives the normal for the light.
vec3 LayStrip(vec3 there)
{
	vec3 toEye = eye.xyz - there * eye.w;
	bool isSeen = dot(mat3(toWorld) * ownFacing, toEye) > 0.;
	bool isCrease = dot(mat3(toWorld) * oppositeFacing, toEye) > 0.;
	float bend = dot(ownFacing, oppositeFacing);
	if(!isSeen || (isCrease && bend > .88)) {
		gl_Position = vec4(2., 2., 2., 1.);
		return normal;
	}
	vec4 other = viewProjection * (toWorld * vec4(otherEnd, 1.));
	vec2 way = normalize((other.xy / other.w - gl_Position.xy / gl_Position.w) / pixel);
	gl_Position.xy += vec2(-way.y, way.x) * side * Width * pixel * gl_Position.w;
	cover = (1. - abs(side)) * (isCrease ? .55 : 1.);
	// Worn edges catch the light.
	return isCrease ? normalize(ownFacing + oppositeFacing) : normal;
}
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
#if defined(LIT) || defined(MASKED)
	world = there.xyz;
#endif
#ifdef SHADOWS
	onShadowMap = (toShadowMap * there).xyz;
#endif
#ifdef LIT
	facing = mat3(toWorld) * normal;
#endif
#ifdef EDGES
	facing = mat3(toWorld) * LayStrip(there.xyz);
#endif
}
