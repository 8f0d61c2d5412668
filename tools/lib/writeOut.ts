import { readFileSync } from 'node:fs';
import type { Plugin } from 'vite';

/** Long lists that grow with every feature. */
const LISTS: Readonly<Record<string, string>> = {
  CmdCode: 'src/protocol/codes.ts',
  EFnId: 'src/framework/enums/EFnId.ts',
  NotifyName: 'src/framework/facade/NotifyName.ts',
  eCURRENCY_INITIAL_TYPE: 'src/framework/enums/eCURRENCY_INITIAL_TYPE.ts',
  eOpenRefId: 'src/framework/enums/eOpenRefId.ts',
  eSystemType: 'src/framework/enums/eSystemType.ts',
};
const MEMBER = /^ {2}(\w+)(?: =|:) (-?\d+|'[^']*'),?$/gm;
const NAMES = Object.keys(LISTS).join('|');
const USE = new RegExp(`(?<!typeof )\\b(?:${NAMES})\\.\\w+\\b(?!\\.)`, 'g');
/** Several at once: a single one would bring the whole list. */
const TAKE = new RegExp(`const \\{([\\w,\\s]+)\\} =\\s+(${NAMES});`, 'g');

/** Writes numbers and names where code asks a list for them, so that the first screen needn't wait for the lists. */
export function writeOut(): Plugin {
  const values = new Map<string, string>();
  return {
    name: 'write-out',
    apply: 'build',
    enforce: 'pre',
    buildStart() {
      for (const [list, file] of Object.entries(LISTS)) {
        for (const [, name, value = ''] of readFileSync(file, 'utf8').matchAll(MEMBER))
          values.set(`${list}.${name}`, value);
      }
    },
    transform: {
      filter: { id: /\/(?:src|\.ui)\/.*\.ts$/, code: [USE, TAKE] },
      handler: (code) => ({
        code: code
          .replace(TAKE, (_, names: string, list: string) => {
            const taken = names.match(/\w+/g)!.map((name) => `${name} = ${list}.${name}`);
            return `const ${taken.join()};`;
          })
          .replace(USE, (use) => values.get(use) ?? use),
        map: null,
      }),
    },
  };
}
