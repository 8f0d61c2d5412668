import type { FrameInfo } from './expandSource';
import type { PropertyTypes } from './properties';

type Schema = Readonly<Record<string, unknown>>;

const text = { type: 'string' };
const node = { $ref: '#/definitions/node' };
const list = (items: Schema): Schema => ({ type: 'array', items });
const record = (values: Schema): Schema => ({ type: 'object', additionalProperties: values });
const content = { anyOf: [text, node, list({ anyOf: [text, node] })] };

const TITLE = `A scene. Most fill a frame:
{ "shell": "page", "title": "花园", "counters": [100002], "body": "list", "cell": "personRow" }
tools/ui/source.ts tells all of it.`;

/** Keys that every control accepts. */
const CONTROL = {
  var: { ...text, description: 'The name that the view has for it' },
  props: { type: 'object', description: 'Only for properties that are called like a word of this language' },
  scripts: list({ type: 'object', properties: { use: text }, required: ['use'] }),
  slot: { ...text, description: 'Of a frame: scenes fill this place under this name' },
  part: { ...text, description: 'Of a frame: only there when a scene names or fills it; "!part": only then not' },
  about: { ...text, description: 'Of a frame: what it is for' },
  params: { type: 'object', description: 'Of a frame: its values, with what they are unless a scene says so' },
};

/** Keys with which a scene or a control configures the frame that it uses. */
const FRAME = {
  with: { ...list(text), description: 'Parts of the frame that are switched on' },
  names: { type: 'object', description: 'Names that the view has for controls of the frame: "list", "cost.lbCount"' },
  set: { ...record({ type: 'object' }), description: 'Properties of controls of the frame, by their names' },
};

/** JSON schema with which editors complete and check scene files. */
export function sceneSchema(
  controls: ReadonlyMap<string, PropertyTypes>,
  frames: ReadonlyMap<string, Pick<FrameInfo, 'about' | 'takes'>>,
): Schema {
  const known = [...frames].map(([name, facts]) => [name.replace(/^frame\//, ''), facts] as const);
  const names = { anyOf: known.map(([name, { about }]) => ({ const: name, description: about })) };
  const looks = [...controls].map(([name, properties]) =>
    when('type', name, {
      ...propsOf(properties),
      ...CONTROL,
      type: {},
      children: content,
      cell: { anyOf: [text, node], description: 'What a list repeats: a frame, a class, or a control' },
    }),
  );
  const fragments = known.map(([name, { takes }]) =>
    when('frame', name, {
      ...CONTROL,
      ...FRAME,
      frame: {},
      ...propsOf(controls.get('Box') ?? new Map()),
      ...Object.fromEntries(takes.map((key) => [key, {}])),
    }),
  );
  const shells = known.flatMap(([, { about, takes }]) => takes.map((key) => [key, { description: about }]));
  return {
    $schema: 'http://json-schema.org/draft-07/schema#',
    title: TITLE,
    if: { required: ['shell'] },
    // biome-ignore lint/suspicious/noThenProperty: `then` is a keyword of JSON schemas
    then: {
      properties: {
        ...Object.fromEntries(shells),
        ...FRAME,
        shell: { anyOf: [names, text], description: 'The frame that this scene fills, or another scene' },
      },
    },
    else: node,
    definitions: {
      node: {
        type: 'object',
        properties: {
          ...CONTROL,
          type: { enum: ['View', ...controls.keys()], description: 'A control of the engine; scenes are of type View' },
          frame: { anyOf: [names, text], description: 'A fragment: one control, with members of its own' },
          use: { ...text, description: 'A class of the game that has a scene of its own' },
        },
        allOf: [...looks, ...fragments],
      },
    },
  };
}

const when = (key: string, value: string, properties: Schema): Schema => ({
  if: { properties: { [key]: { const: value } }, required: [key], not: { required: ['use'] } },
  // biome-ignore lint/suspicious/noThenProperty: `then` is a keyword of JSON schemas
  then: { properties, additionalProperties: false },
});

/** Matches types of properties that only code can set, not scene files. */
const NOT_TEXT = /null|readonly|Callback/;

const propsOf = (properties: PropertyTypes): Schema =>
  Object.fromEntries(
    [...properties].sort().flatMap(([name, type]) => (NOT_TEXT.test(type) ? [] : [[name, schemaOf(type)]])),
  );

/** Schema of a property type. It also allows placeholders such as "{value}", which frames use. */
function schemaOf(type: string): Schema {
  if (/^(number|boolean)$/.test(type)) return { type: [type, 'string'] };
  const words = [...type.matchAll(/'([^']*)'/g)].map(([, word]) => word);
  return words.length > 0 ? { anyOf: [{ enum: words }, { pattern: '^\\{' }] } : {};
}
