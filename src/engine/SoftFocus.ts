import { defaultFilterVert, Filter, GlProgram, Rectangle } from 'pixi.js';
import { clock } from './Clock';
import type { Node } from './Node';
import { tween } from './Tween';

/** Resolution of the blurred background. A quarter of the size renders fast and makes the blur softer. */
const RESOLUTION = 0.25;
const BLUR_RADIUS = 13;
/** Margin of the blur in pixels, for figures that stick out of a dialog. `FOCUS_MS`: time until the full blur. */
const OVERHANG = 180;
const FOCUS_MS = 160;
/**
 * Maximum length of a normal frame in milliseconds. Longer frames are slow. If more than half of the first `FRAMES`
 * frames after a dialog has opened are slow, backgrounds are only dimmed until the game restarts.
 */
const SLOW_MS = 40;
const FRAMES = 40;
/** Tint that replaces the blur on slow devices. Dark enough to keep texts in the background from distracting. */
const DIMMED = '#7a6875';

/**
 * Shader that blurs the background: averages 13 samples from a disc around each pixel. Also increases the saturation,
 * because the dark overlay above the background reduces it.
 */
const fragment = `
in vec2 vTextureCoord;
out vec4 finalColor;
uniform sampler2D uTexture;
uniform highp vec4 uInputSize;
uniform vec4 uInputClamp;
uniform float uReach;

void main() {
  vec4 sum = texture(uTexture, vTextureCoord);
  for (float i = 0.0; i < 12.0; i++) {
    vec2 way = vec2(cos(i * 2.4), sin(i * 2.4)) * sqrt((i + 0.5) / 12.0) * uReach * uInputSize.zw;
    sum += texture(uTexture, clamp(vTextureCoord + way, uInputClamp.xy, uInputClamp.zw));
  }
  sum /= 13.0;
  float light = dot(sum.rgb, vec3(0.3, 0.59, 0.11));
  finalColor = vec4(clamp(mix(vec3(light), sum.rgb, 1.4), 0.0, sum.a), sum.a);
}`;

class SoftFocus extends Filter {
  constructor() {
    super({
      glProgram: GlProgram.from({ vertex: defaultFilterVert, fragment, name: 'soft-focus' }),
      resources: { soft: { uReach: { value: 0, type: 'f32' } } },
      resolution: RESOLUTION,
    });
  }

  get reach(): number {
    return this.resources.soft.uniforms.uReach;
  }
  set reach(value: number) {
    this.resources.soft.uniforms.uReach = value;
  }
}

let focus: SoftFocus | undefined;
const behind = new Set<Node>();
let isTooSlow = false;
let frames = 0;
let slowFrames = 0;

function measure(): void {
  frames++;
  if (clock.delta > SLOW_MS) slowFrames++;
  const nodes = [...behind].filter((node) => !node.destroyed);
  if (nodes.length > 0 && frames < FRAMES) return;
  clock.clear(behind, measure);
  isTooSlow = slowFrames > FRAMES / 2;
  if (!isTooSlow) return;
  for (const node of nodes) {
    setOutOfFocus(node, false);
    setOutOfFocus(node, true);
  }
}

/** Blurs a node that lies behind a dialog, or restores it. On slow devices, the node is only dimmed. */
export function setOutOfFocus(node: Node, on: boolean): void {
  for (const one of behind) if (one.destroyed) behind.delete(one);
  if (on === behind.has(node)) return;
  if (!on) {
    behind.delete(node);
    node.filters = node.filters.filter((filter) => filter !== focus);
    node.view.tint = 'white';
    return;
  }
  const isFirst = behind.size === 0;
  behind.add(node);
  if (isTooSlow) {
    node.view.tint = DIMMED;
    return;
  }
  focus ??= new SoftFocus();
  if (isFirst) {
    frames = 0;
    slowFrames = 0;
    clock.frameLoop(1, behind, measure);
    focus.reach = 0;
    tween(focus, { reach: BLUR_RADIUS }, FOCUS_MS, { replace: true });
  }
  // Set the filter's area explicitly: measuring all nodes of a screen would cost more than the blur.
  node.view.filterArea = new Rectangle(0, 0, node.width, node.height).pad(OVERHANG);
  node.filters = [...node.filters, focus];
}
