import { Color, defaultFilterVert, Filter, GlProgram } from 'pixi.js';

/** Shader that computes the glow: samples the opacity around each pixel in twelve directions, at four distances. */
const fragment = `
in vec2 vTextureCoord;
out vec4 finalColor;
uniform sampler2D uTexture;
uniform highp vec4 uInputSize;
uniform vec4 uInputClamp;
uniform vec3 uColor;
uniform float uBlur;

void main() {
  vec4 picture = texture(uTexture, vTextureCoord);
  float light = 0.0;
  for (float ring = 1.0; ring <= 4.0; ring++) {
    for (float i = 0.0; i < 12.0; i++) {
      float angle = (i + ring * 0.5) * 0.5236;
      vec2 way = vec2(cos(angle), sin(angle)) * uBlur * ring * 0.25 * uInputSize.zw;
      light += texture(uTexture, clamp(vTextureCoord + way, uInputClamp.xy, uInputClamp.zw)).a * (1.25 - ring * 0.25);
    }
  }
  float alpha = min(1.0, light / 8.0) * (1.0 - picture.a);
  finalColor = picture + vec4(uColor * alpha, alpha);
}`;

let program: GlProgram | undefined;

/** Draws a coloured glow around a node. */
export class GlowFilter extends Filter {
  constructor(colour: string, blur: number) {
    program ??= GlProgram.from({ vertex: defaultFilterVert, fragment, name: 'glow' });
    const [red, green, blue] = new Color(colour).toArray();
    super({
      glProgram: program,
      resources: {
        glow: {
          uColor: { value: new Float32Array([red!, green!, blue!]), type: 'vec3<f32>' },
          uBlur: { value: 0, type: 'f32' },
        },
      },
    });
    this.blur = blur;
  }

  /** Width of the glow in pixels. */
  get blur(): number {
    return this.resources.glow.uniforms.uBlur;
  }
  set blur(value: number) {
    this.resources.glow.uniforms.uBlur = value;
    this.padding = Math.ceil(value);
  }
}
