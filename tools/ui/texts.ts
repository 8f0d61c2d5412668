import { filesBelow, readText } from '../lib/files';

const FOLDER = 'assets/texts';

/** Joins the texts of all files: each exports those of one feature. */
export async function textList(): Promise<string> {
  const files = (await filesBelow(FOLDER)).filter((file) => /^[^.]+\.ts$/.test(file) && file !== 'join.ts');
  const names = await Promise.all(
    files.map(async (file) => /^export const (\w+)/m.exec(readText(`${FOLDER}/${file}`))?.[1]),
  );
  const imports = files.map((file, i) => `import { ${names[i]} } from '#${FOLDER}/${file.slice(0, -3)}';\n`).join('');
  return `${imports}import { joinTexts } from '#${FOLDER}/join';

export const texts = joinTexts(${names.join(', ')});
`;
}
