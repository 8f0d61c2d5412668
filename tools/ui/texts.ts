import { filesBelow, readText } from '../lib/files';

const FOLDER = 'assets/texts';

/** What the first screens show. Players wait for it; all other texts come with the features. */
const FIRST = ['buttons', 'dialogs', 'items', 'login', 'units'];

/** The code of two lists, each joined from the texts of many files: a file exports those of one feature. */
export function textLists(): { texts: string; featureTexts: string } {
  const files = filesBelow(FOLDER).filter((file) => /^[^.]+\.ts$/.test(file) && file !== 'join.ts');
  const isFirst = (file: string): boolean => FIRST.includes(file.slice(0, -3));
  return {
    texts: textList('texts', files.filter(isFirst)),
    featureTexts: textList(
      'featureTexts',
      files.filter((file) => !isFirst(file)),
    ),
  };
}

function textList(list: string, files: readonly string[]): string {
  const names = files.map((file) => /^export const (\w+)/m.exec(readText(`${FOLDER}/${file}`))?.[1]);
  const imports = files.map((file, i) => `import { ${names[i]} } from '#${FOLDER}/${file.slice(0, -3)}';\n`).join('');
  return `${imports}import { joinTexts } from '#${FOLDER}/join';

export const ${list} = joinTexts(${names.join(', ')});
`;
}
