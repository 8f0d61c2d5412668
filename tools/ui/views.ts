import type { Declared, Outline } from './outlines';

type Found = Declared & { readonly from: string };

/** Where views lie. Those of features are listed apart: that list is long, and nobody needs it before the login. */
const ROOMS = /^src\/(?:kit|platform|features)\//;
const isOfFeature = ({ from }: Found): boolean => from.startsWith('#features/');

/** What every view goes back to. */
const isRoot = (base: string): boolean => /^(?:Base|BaseTab|TabHost)Mediator$|^(?:view|activityPage)$/.test(base);

/** Lists all views by name: their code comes when they are first opened. */
export function viewLists(outlines: ReadonlyMap<string, Outline>): { views: string; featureViews: string } {
  const classes = new Map<string, Found>();
  for (const [path, outline] of outlines) {
    if (!ROOMS.test(path)) continue;
    const from = `#${path.slice('src/'.length, -'.ts'.length)}`;
    for (const one of outline.classes) classes.set(one.name, { ...one, from });
  }
  const isView = ({ base }: Found): boolean => {
    const above = classes.get(base);
    return isRoot(base) || (above !== undefined && isView(above));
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
