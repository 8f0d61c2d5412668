import type { NodeDescription, SceneValue } from '#engine/scene/description';
import { expandSource, type SceneLookup } from '../../ui/expandSource';
import { describeFrames, readScenes } from '../../ui/scenes';
import type { NodeSource, SceneSource } from '../../ui/source';

/** Parameter of a frame (a reusable layout): a value, a slot to fill with controls, or an optional part. */
export interface FrameParameter {
  readonly name: string;
  readonly kind: 'value' | 'slot' | 'part';
}

/** How a frame (a reusable layout) is used. A `thing` is a single control, an `example` a screen with sample data. */
export type FrameRole = 'screen' | 'content' | 'thing' | 'example';
const ROLES: readonly FrameRole[] = ['screen', 'content', 'thing', 'example'];

/** A frame with sample content, ready for a screenshot. */
export interface Specimen {
  readonly name: string;
  readonly role: FrameRole;
  readonly about: string;
  readonly takes: readonly FrameParameter[];
  readonly scene: NodeDescription;
}

const SCREEN_HEIGHT = 1334;
const ROW_WIDTH = 690;

/** Sample values for the parameters that scenes usually give a frame. */
const SAMPLE_VALUES: Readonly<Record<string, SceneValue>> = {
  title: '花园',
  tabs: '花圃,温室',
  counters: [100002, 100001],
  help: 1003,
  label: '花园',
  skin: 'ui/kit/shop/florist.png',
  picture: 'ui/kit/icon/gift.png',
  row: 'attributeRow',
};

/** Name of the example screen that shows a frame (a reusable layout) in use. */
export const exampleName = (frame: string): string => `${frame}Example`;

const EXAMPLES_DIR = 'tools/shot/frames/screens';

/** Creates a sample scene for each frame (a reusable layout), and the example screens that show frames in use. */
export function createSpecimens(): Specimen[] {
  const files = readScenes();
  const sources = new Map(files.map(({ name, source }) => [name, source]));
  const lookup: SceneLookup = (name) => sources.get(name) ?? null;
  const all = Object.entries(describeFrames(files)).flatMap(([path, { about, takes }]): Specimen[] => {
    const [, folder, name = ''] = path.split('/');
    if (folder !== 'frame') return [];
    const source = lookup(`frame/${name}`)!;
    const places = slotsAndPartsOf(source, lookup);
    const role = roleOf(source, lookup);
    const scene = expandSource(createSampleScene(name, role, takes, places, lookup), lookup);
    return [
      { name, role, about, takes: takes.map((key) => ({ name: key, kind: places.get(key)?.kind ?? 'value' })), scene },
    ];
  });
  const examples = readScenes(EXAMPLES_DIR).map(({ name, source }): Specimen => {
    return { name: exampleName(name), role: 'example', about: '', takes: [], scene: expandSource(source, lookup) };
  });
  return [...all, ...examples].sort((a, b) => ROLES.indexOf(a.role) - ROLES.indexOf(b.role));
}

function roleOf(source: SceneSource, lookup: SceneLookup): FrameRole {
  const { type, use, isDialog, height, shell }: SceneSource = { ...rootOf(source, lookup), ...source };
  if (isDialog || height === SCREEN_HEIGHT) return 'screen';
  return use || shell || type === 'View' || type === 'Image' ? 'thing' : 'content';
}

/** Returns the outermost frame around a scene, or the scene itself if its `shell` property names no frame. */
const rootOf = (source: SceneSource, lookup: SceneLookup): SceneSource =>
  source.shell ? rootOf(lookup(`frame/${source.shell}`) ?? {}, lookup) : source;

interface SlotOrPart {
  readonly kind: 'slot' | 'part';
  /** Placeholder that sample scenes show in this slot. Undefined if the frame itself fills the slot. */
  readonly content?: NodeSource;
}

/** Slots (gaps that scenes can fill) and optional parts of a frame, including those of all frames inside it. */
function slotsAndPartsOf(source: NodeSource, lookup: SceneLookup, around = 'Box'): Map<string, SlotOrPart> {
  const places = new Map<string, SlotOrPart>();
  const { slot, part, children = [], type = around, shell } = source;
  if (slot) places.set(slot, { kind: 'slot', ...(!source.children && { content: slotBox(slot, around) }) });
  if (part) places.set(part.replace('!', ''), { kind: 'part' });
  const inner = shell
    ? [lookup(`frame/${shell}`) ?? {}, ...Object.values(source).flat().filter(isNode)]
    : children.map((child) => (typeof child === 'string' ? (lookup(`frame/${child}`) ?? {}) : child));
  for (const child of inner) {
    for (const [name, place] of slotsAndPartsOf(child, lookup, type)) {
      // If this frame already fills the slot, sample scenes must not show a placeholder there.
      places.set(name, name in source ? { kind: place.kind } : place);
    }
  }
  return places;
}

const isNode = (value: unknown): value is NodeSource =>
  value !== null && typeof value === 'object' && ['type', 'use', 'frame', 'slot'].some((key) => key in value);

function slotBox(slot: string, around: string): NodeSource {
  const name = `slot ${slot}`;
  if (around === 'HBox') return { type: 'Box', name, width: 110, height: 70 };
  return { type: 'Box', name, left: 0, right: 0, ...(around === 'VBox' ? { height: 90 } : { top: 0, bottom: 0 }) };
}

/**
 * Creates a scene that shows a frame with sample values and as many of its optional parts as possible. Parts that can't
 * be combined with earlier ones are left out.
 */
function createSampleScene(
  name: string,
  role: FrameRole,
  takes: readonly string[],
  places: Map<string, SlotOrPart>,
  lookup: SceneLookup,
): SceneSource {
  const source = lookup(`frame/${name}`)!;
  const { use, width } = source;
  const known = { ...rootOf(source, lookup).params, ...source.params };
  const isOpen = (key: string): boolean => takes.includes(key) && places.get(key)?.kind !== 'slot';
  const values = Object.entries(SAMPLE_VALUES).filter(
    ([key]) => isOpen(key) && (!known[key] || `${known[key]}` === ''),
  );
  const slots = [...places].flatMap(([slot, { content }]) => (content && !use ? [[slot, content] as const] : []));
  const given = Object.fromEntries([...values, ...slots]);
  if (name === 'list') given.cell = 'personRow';
  const sceneWith = (parts: readonly string[]): SceneSource => {
    const filling = { ...given, with: [...parts] };
    if (role === 'screen') return { shell: name, ...filling };
    if (role === 'content') return { shell: 'dialog', ...(!(name in SAMPLE_VALUES) && { body: name }), ...filling };
    const room = typeof width === 'number' ? width : ROW_WIDTH;
    return { type: 'Box', width: room, children: [{ frame: name, var: 'specimen', ...filling }] };
  };
  let parts: string[] = [];
  for (const [part, { kind }] of places) {
    if (kind === 'slot' || part in given || use) continue;
    try {
      expandSource(sceneWith([...parts, part]), lookup);
      parts = [...parts, part];
    } catch {}
  }
  return sceneWith(parts);
}
