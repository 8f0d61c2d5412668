import { describe, expect, it } from 'vitest';
import { checkImports, parseImports } from './imports';

const check = (files: Record<string, string>): string[] =>
  checkImports(new Map(Object.entries(files).map(([path, source]) => [path, parseImports(source, path)])));

describe('imports between layers', () => {
  it.each([
    ['src/engine/A.ts', "import { X } from '#protocol/X';", '"engine" may not import src/protocol/X.ts'],
    [
      'src/kit/A.ts',
      "import type { X } from '#features/goods/bag/X';",
      '"kit" may not import src/features/goods/bag/X.ts',
    ],
    ['src/data/A.ts', "export const a = () => import('../kit/X');", '"data" may not import src/kit/X.ts'],
    ['src/data/A.ts', "export * from '#world/main';", '"data" may not import world/main.ts'],
    [
      'src/features/goods/bag/A.ts',
      "import '#features/partners/talent/index';",
      'only src/boot may import src/features/partners/talent/index.ts',
    ],
    [
      'src/features/goods/bag/BagProxy.ts',
      "import { B } from './view/B';",
      'only index.ts, ways.ts, samples.ts and views may import',
    ],
    [
      'src/features/goods/bag/A.ts',
      "import { B } from '../../partners/talent/view/item/B';",
      'only index.ts, ways.ts, samples.ts and views',
    ],
    ['src/kit/A.ts', "import { Sprite } from 'pixi.js';", 'only src/engine may import pixi.js'],
    [
      'world/a.ts',
      "import { X } from '#features/goods/bag/BagProxy';",
      'the local server may import only tables, enums and rules',
    ],
    ['world/a.ts', "import { X } from '#framework/net/X';", 'the local server may import only tables, enums and rules'],
  ])('rejects an import in %s: %s (%s)', (path, source, message) => {
    const others = [
      'src/kit/X.ts',
      'world/main.ts',
      'src/features/goods/bag/view/B.ts',
      'src/features/partners/talent/view/item/B.ts',
    ];
    const files = { [path]: `\n${source}`, ...Object.fromEntries(others.map((other) => [other, ''])) };
    expect(check(files)).toEqual([expect.stringContaining(`${path}:2 ${message}`)]);
  });

  it('allows imports from lower layers', () => {
    expect(
      check({
        'src/boot/main.ts': "import '#features/goods/bag/index'; import '#ui/registry';",
        'src/features/goods/bag/BagProxy.ts':
          "import { X } from '#kit/X'; import { Y } from '#features/partners/talent/Y';",
        'src/kit/X.ts':
          "import { A } from '#engine/A'; import { B } from '#protocol/B'; import { c } from '#assets/c';",
        'src/kit/X.test.ts': "import '#features/goods/bag/BagProxy';",
        'src/features/goods/bag/world/bag.ts':
          "import { r } from '#features/goods/bag/BagRules'; import { t } from '#features/goods/bag/tables'; import { e } from '#framework/enums/items';",
      }),
    ).toEqual([]);
  });
});

describe('imports used while a module loads', () => {
  const back = "import { A } from './A'; export const x = () => A;";

  it.each([
    ['a base class', 'export class A extends x {}', 'extends x, but is in an import cycle with src/kit/B.ts'],
    [
      'an expression that creates a base class',
      'export class A extends Array(x) {}',
      'extends x, but is in an import cycle with src/kit/B.ts',
    ],
    ['a static field', 'export class A { static y = x(); }', 'uses x while the module loads'],
    ['a constant', 'export const A = { y: [x as number] };', 'uses x while the module loads'],
    [
      'a function that runs while the module loads',
      'const y = () => x; export const A = y();',
      'uses x while the module loads',
    ],
    [
      'an instance that is created while the module loads',
      'class Y { z = x; } export const A = new Y();',
      'uses x while the module loads',
    ],
    [
      'a callback that runs while the module loads',
      'export const A = [1].map((one) => x(one));',
      'uses x while the module loads',
    ],
  ])('rejects a circular import whose value is needed for %s', (_, code, message) => {
    const found = check({ 'src/kit/A.ts': `import { x } from './B';\n${code}`, 'src/kit/B.ts': back });
    expect(found).toEqual([expect.stringContaining(`src/kit/A.ts:2 ${message}`)]);
  });

  it('finds circular imports through several modules', () => {
    const found = check({
      'src/kit/A.ts': "import { B } from './B'; export class A extends B {}",
      'src/kit/B.ts': "import './C'; export class B {}",
      'src/kit/C.ts': "export { A } from './A';",
    });
    expect(found).toHaveLength(1);
  });

  it.each([
    ['that only methods use', 'export class A { y = x; static get it() { return x(); } }', back],
    ['that is used only as a type', 'export const A: x = 1;', back],
    ['from a module that imports only types in return', 'export const A = x();', back.replace('import', 'import type')],
    [
      'from a module that imports dynamically in return',
      'export const A = x();',
      "export const x = () => import('./A');",
    ],
  ])('allows an import %s', (_, code, other) => {
    expect(check({ 'src/kit/A.ts': `import { x } from './B';\n${code}`, 'src/kit/B.ts': other })).toEqual([]);
  });

  it('rejects a constant of another feature that is used while a module loads', () => {
    const found = check({
      'src/features/goods/bag/A.ts':
        "import { B, c } from '#features/partners/talent/B';\nexport class A extends B { static d = c; }",
      'src/features/partners/talent/B.ts': 'export class B {} export const c = 1;',
    });
    expect(found).toEqual([
      'src/features/goods/bag/A.ts:2 uses c of another feature while the module loads. Use it in a function instead',
    ]);
  });
});
