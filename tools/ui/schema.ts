import type { Properties } from './properties';

type Schema = Readonly<Record<string, unknown>>;

const text = { type: 'string' };
const node = { $ref: '#/definitions/node' };
const list = (items: Schema): Schema => ({ type: 'array', items });
const record = (values: Schema): Schema => ({ type: 'object', additionalProperties: values });

/** For editors, which complete and check scene files with it. */
export function sceneSchema(controls: ReadonlyMap<string, Properties>): Schema {
  const looks = [...controls].map(([name, properties]) => ({
    if: { properties: { type: { const: name } }, required: ['type'], not: { required: ['use'] } },
    // biome-ignore lint/suspicious/noThenProperty: a word of the schema language
    then: { properties: { props: propsOf(properties) } },
  }));
  return {
    $schema: 'http://json-schema.org/draft-07/schema#',
    title: 'A scene: a tree of controls, or a frame whose places it fills',
    allOf: [node],
    properties: {
      shell: { ...text, description: 'The frame that this scene fills, or another scene that it changes' },
      with: { ...list(text), description: 'Parts of the frames that are switched on' },
      names: { type: 'object', description: "Names that the scene's view has for controls of the frames" },
      set: { ...record({ type: 'object' }), description: 'Properties of controls of the frames, by their names' },
      params: { type: 'object', description: 'Of a frame: what "{name}" in it is unless the scene says so' },
    },
    definitions: {
      node: {
        type: 'object',
        properties: {
          type: { enum: [...controls.keys()] },
          use: { ...text, description: 'A class of the game by its path, in place of the plain control' },
          scene: { ...text, description: 'Another scene in this place' },
          props: { type: 'object' },
          children: list(node),
          cell: { anyOf: [text, node], description: 'What a list repeats' },
          scripts: list({ type: 'object', properties: { use: text, props: { type: 'object' } }, required: ['use'] }),
          slot: { ...text, description: 'Of a frame: scenes fill this place under this name' },
          part: {
            ...text,
            description: 'Of a frame: only there when a scene names it in "with"; "!part": only then not',
          },
        },
        allOf: looks,
      },
    },
  };
}

/** Only code can set these. */
const NOT_TEXT = /null|readonly|Callback/;

const propsOf = (properties: Properties): Schema => ({
  properties: Object.fromEntries([
    ['var', { ...text, description: 'The name that the view has for it' }],
    ...[...properties].sort().flatMap(([name, type]) => (NOT_TEXT.test(type) ? [] : [[name, schemaOf(type)]])),
  ]),
  additionalProperties: false,
});

/** A frame may put "{value}" anywhere. */
function schemaOf(type: string): Schema {
  if (/^(number|boolean)$/.test(type)) return { type: [type, 'string'] };
  const words = [...type.matchAll(/'([^']*)'/g)].map(([, word]) => word);
  return words.length > 0 ? { anyOf: [{ enum: words }, { pattern: '^\\{' }] } : {};
}
