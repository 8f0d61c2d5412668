import { pathsBelow, readText } from '../lib/files';
import { TEXTS_FILE } from '../lib/kinds';

/** Whether a text file is needed by the first screens, and so loads at the start. Texts of game features load later. */
const isFirst = (path: string): boolean => !path.startsWith('src/features/');

/** Generates the code of two text lists: one for the first screens, and one for the game features. */
export function textListsCode(): { texts: string; featureTexts: string } {
  const paths = pathsBelow('src', TEXTS_FILE);
  return {
    texts: textList('texts', paths.filter(isFirst)),
    featureTexts: textList(
      'featureTexts',
      paths.filter((path) => !isFirst(path)),
    ),
  };
}

function textList(list: string, paths: readonly string[]): string {
  const names = paths.map((path) => /^export const (\w+)/m.exec(readText(path))?.[1]);
  const imports = paths.map((path, i) => `import { ${names[i]} } from '#${path.slice('src/'.length, -3)}';\n`).join('');
  return `${imports}import { joinTexts } from '#framework/joinTexts';

export const ${list} = joinTexts(${names.join(', ')});
`;
}
