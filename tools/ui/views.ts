import type { DeclaredClass, FileOutline } from './outlines';

type Found = DeclaredClass & { readonly from: string };

/** Matches the paths of files that can contain views. */
const VIEW_PATH = /^src\/(?:kit|platform|features)\//;
const isOfFeature = ({ from }: Found): boolean => from.startsWith('#features/');

/** Whether classes that extend this base are views. */
const isViewBase = (base: string): boolean => /^(?:Base|BaseTab|TabHost)Mediator$|^(?:view|activityPage)$/.test(base);

/** Generates two lists that load views on demand: one for game features, and one for all other views. */
export function viewListsCode(outlines: ReadonlyMap<string, FileOutline>): { views: string; featureViews: string } {
  const classes = new Map<string, Found>();
  for (const [path, outline] of outlines) {
    if (!VIEW_PATH.test(path)) continue;
    const from = `#${path.slice('src/'.length, -'.ts'.length)}`;
    for (const one of outline.classes) classes.set(one.name, { ...one, from });
  }
  const isView = ({ base }: Found): boolean => {
    const above = classes.get(base);
    return isViewBase(base) || (above !== undefined && isView(above));
  };
  const views = [...classes.values()]
    .filter((found) => !found.isAbstract && isView(found))
    .sort((a, b) => (a.name < b.name ? -1 : 1));
  const list = (name: string, some: readonly Found[]): string => `declare module '#framework/view/Views' {
  interface Views {
${some.map(({ name, from }) => `    ${name}: import('${from}').${name};\n`).join('')}  }
}

export const ${name} = {
${some.map(({ name, from }) => `  ${name}: () => import('${from}'),\n`).join('')}};
`;
  return {
    views: list(
      'views',
      views.filter((view) => !isOfFeature(view)),
    ),
    featureViews: list('featureViews', views.filter(isOfFeature)),
  };
}
