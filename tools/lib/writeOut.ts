import type { Plugin } from 'vite';
import { NotifyName } from '../../src/framework/facade/NotifyName.ts';

/** Several at once: these would bring the whole list. */
const TAKE = /const \{([\w\s,:]+)\} =(\s+)(e?[A-Z]\w+);/g;
/** The last comma goes. Lines stay where they are, or errors would be told of others. */
const TAKEN = /(\w+)(?:: (\w+))?(?:,(?=\s*$))?/g;
const NAME = /(?<!typeof )\bNotifyName\.(\w+)\b(?!\.)/g;

/**
 * Writes numbers and names where code asks a list for them, so that the first screen needn't wait for the lists. The
 * bundler does so with all enums, as long as Vite leaves the TypeScript to it.
 */
export const writeOut = (): Plugin => ({
  name: 'write-out',
  apply: 'build',
  enforce: 'pre',
  config: () => ({ oxc: false }),
  transform: {
    filter: { id: /\/(?:src|\.ui)\/.*\.ts$/, code: [TAKE, NAME] },
    handler: (code) => ({
      code: code
        .replace(TAKE, (_, taken: string, gap: string, list: string) => {
          const values = taken.replace(TAKEN, (_, name: string, own = name) => `${own} = ${list}.${name}`);
          return `const ${values}${gap};`;
        })
        .replace(NAME, (_, name: keyof typeof NotifyName) => `'${NotifyName[name]}'`),
      map: null,
    }),
  },
});
