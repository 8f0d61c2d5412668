import { pathsBelow, readText } from '../lib/files';
import { TEXTS } from '../lib/kinds';

/** What the first screens show. Players wait for it; all other texts come with the features. */
const isFirst = (path: string): boolean => !path.startsWith('src/features/');

/** The code of two lists, each joined from the texts of many files. */
export function textLists(): { texts: string; featureTexts: string } {
  const paths = pathsBelow('src', TEXTS);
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
