import type { FrameInfo } from './expandSource';
import type { PropertyTypes } from './properties';

type Schema = Readonly<Record<string, unknown>>;

const text = { type: 'string' };
const node = { $ref: '#/definitions/node' };
const list = (items: Schema): Schema => ({ type: 'array', items });
const record = (values: Schema): Schema => ({ type: 'object', additionalProperties: values });
const content = { anyOf: [text, node, list({ anyOf: [text, node] })] };

const TITLE = `Scene file. Most scenes fill a frame:
{ "shell": "page", "title": "花园", "counters": [100002], "body": "list", "cell": "personRow" }
tools/ui/source.ts describes the format.`;

/** Keys that every control accepts. */
const CONTROL = {
  var: { ...text, description: 'Name of this control in the code of the view' },
  props: {
    type: 'object',
    description: 'Properties that have the same name as a keyword of scene files, such as "type"',
  },
  scripts: list({ type: 'object', properties: { use: text }, required: ['use'] }),
  slot: { ...text, description: 'In a frame: name of this slot, which scenes can fill' },
  part: {
    ...text,
    description:
      'In a frame: optional part to which this control belongs. "!part" adds the control only while the part is off',
  },
  about: { ...text, description: 'In a frame: its purpose, which editors show' },
  params: { type: 'object', description: 'In a frame: its values, with their defaults' },
};

/** Keys with which a scene or a control configures the frame that it uses. */
const FRAME = {
  with: { ...list(text), description: 'Optional parts of the frame to switch on' },
  names: {
    type: 'object',
    description: 'Additional names for controls of the frame. The keys are the controls: "list", "cost.lbCount"',
  },
  set: {
    ...record({ type: 'object' }),
    description: 'Properties to change in controls of the frame. The keys are the controls',
  },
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
      cell: { anyOf: [text, node], description: 'Content of each row in a list: a frame, a class or a control' },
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
        shell: { anyOf: [names, text], description: 'Frame that this scene fills, or another scene that it extends' },
      },
    },
    else: node,
    definitions: {
      node: {
        type: 'object',
        properties: {
          ...CONTROL,
          type: {
            enum: ['View', ...controls.keys()],
            description: 'Control of the engine. Scenes have the type "View"',
          },
          frame: { anyOf: [names, text], description: 'Frame that is used as a control, with members of its own' },
          use: { ...text, description: 'Class of the game that has a scene of its own' },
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
