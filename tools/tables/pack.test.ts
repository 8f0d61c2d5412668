import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { unpack } from '#data/ref/packedTable';
import { packTables } from './pack';

let folder = '';

async function packed(files: Record<string, unknown>): Promise<Map<string, string>> {
  folder = await mkdtemp(join(tmpdir(), 'tables-'));
  for (const language of ['tw', 'en']) await mkdir(join(folder, 'lang', language), { recursive: true });
  for (const [name, rows] of Object.entries(files)) await writeFile(join(folder, `${name}.json`), JSON.stringify(rows));
  return packTables(folder);
}

afterEach(() => rm(folder, { recursive: true, force: true }));

const MONEY = { refId: 100001, name: '银票' };

describe('design table packer', () => {
  it('merges the rows of a design table from several files and translates them', async () => {
    const files = await packed({
      ItemRef: [MONEY],
      'ItemRef.talent': [
        { refId: 300101, name: '信物', price: '1_100001_5' },
        { refId: 100001, order: 4 },
      ],
      ShieldWordRef: [{ refId: 1, name: '代充' }],
      PreDescRef: [{ id: 1001, name: '提示' }],
      'lang/tw/ItemRef': { 100001: { name: '銀票' } },
    });
    const rows = (file: string, table: string) => unpack(JSON.parse(files.get(file)!)[table]);
    expect(rows('ref/ref0.json', 'ItemRef')).toMatchObject([
      { refId: 100001, name: '银票', order: 4, price: '', obtainMethod: [] },
      { refId: 300101, name: '信物', price: '1_100001_5' },
    ]);
    expect(rows('ref/tw_ref0.json', 'ItemRef')[0]).toMatchObject({ name: '銀票' });
    expect(files.get('ref/ref0.json')).not.toContain('代充');
    expect(rows('ref/preRef.json', 'PreDescRef')).toEqual([{ id: 1001, name: '提示', desc: '' }]);
  });

  it.each([
    ['an undeclared column', { ItemRef: [{ ...MONEY, colour: 3 }] }, 'ItemRef.json, row 100001: unknown column colour'],
    [
      'a cell of the wrong type',
      { ItemRef: [{ ...MONEY, order: '3' }] },
      'ItemRef.json, row 100001: order must be a whole number, not "3"',
    ],
    ['a row without a key', { ItemRef: [{ name: '?' }] }, 'ItemRef.json, row number 1: refId is missing'],
    ['a repeated key', { ItemRef: [MONEY, MONEY] }, 'ItemRef.json, row 100001: duplicate key'],
    [
      'a cell that two files define',
      { ItemRef: [MONEY], 'ItemRef.more': [MONEY] },
      'ItemRef.more.json, row 100001: name is already set in ItemRef.json',
    ],
    ['a malformed reward', { ItemRef: [{ ...MONEY, price: '1_100001' }] }, 'row 100001: price must be a text like'],
    [
      'an unknown item as reward',
      { ItemRef: [{ ...MONEY, price: '1_100001_1,1_7_1' }] },
      'row 100001: price refers to item 7, which does not exist',
    ],
    [
      'an unknown reward group',
      { ItemRef: [{ ...MONEY, price: '2_5001_1' }] },
      'row 100001: price refers to reward group 5001, which does not exist',
    ],
    [
      'an unknown navigation target',
      { ItemRef: [{ ...MONEY, obtainMethod: [9] }] },
      'row 100001: obtainMethod refers to GetAwayRef 9, which does not exist',
    ],
    [
      'game features that are their own parents',
      {
        FunctionOpenRef: [
          { refId: 1, parentId: 2 },
          { refId: 2, parentId: 1 },
        ],
      },
      'FunctionOpenRef.json, row 1: parentId makes the row its own ancestor',
    ],
    [
      'a guide step that nothing starts',
      { GuideNewRef: [{ refId: 1, group: 1, triggerType: 2, exeCount: 1 }] },
      "GuideNewRef.json, row 1: a group can't start with the triggerType 2",
    ],
    [
      'a group of guide steps that nothing starts',
      { GuideNewRef: [{ refId: 1, group: 1, triggerType: 3, exeCount: 1 }] },
      "GuideNewRef.json, row 1: a group can't start with the triggerType 3",
    ],
    [
      'a guide step with an unknown action',
      { GuideNewRef: [{ refId: 1, group: 1, triggerType: 3, exeCount: 1, exeInfo: { external: 'Dance' } }] },
      'GuideNewRef.json, row 1: unknown action Dance',
    ],
    ['rows of an undeclared table', { NoRef: [] }, 'no tables.ts declares NoRef'],
    [
      'a translated number',
      { ItemRef: [MONEY], 'lang/tw/ItemRef': { 100001: { order: '2' } } },
      'lang/tw/ItemRef.json, row 100001: order is not a translatable text',
    ],
    [
      'a translation for an unknown language',
      { ItemRef: [MONEY], 'lang/en/ItemRef': { 100001: { name: 'Money' } } },
      'lang/en/ItemRef.json: unknown language "en". The languages are cn, tw, us, vn, kr',
    ],
  ])('rejects design tables with %s', async (_, files, message) => {
    await expect(packed(files)).rejects.toThrow(message);
  });

  it('warns about a locked game feature without a text that explains the lock', async () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    await packed({
      FunctionOpenRef: [
        { refId: 1, openCondition: { type: 'targetLevel', target: 5 } },
        { refId: 2, openCondition1: 3, desc: '开服第3天开启' },
        { refId: 3 },
      ],
    });
    expect(warn.mock.calls).toEqual([[expect.stringContaining('FunctionOpenRef.json, row 1: ')]]);
    warn.mockRestore();
  });

  it('warns about goals that no action can reach', async () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    const goal = (id: number, finishCondition: object) => ({ id, finishCondition: { target: 1, ...finishCondition } });
    await packed({
      BuildingRef: [{ refId: 1 }],
      MainTaskRef: [
        goal(1, { type: 'hire', condition: 1 }),
        goal(2, { type: 'hire', condition: 9 }),
        goal(3, { type: 'hyre' }),
        goal(4, { type: 'worship', condition: 1 }),
      ],
      InteractTargetRef: [{ id: 5, counts: 'dance' }],
    });
    expect(warn.mock.calls.flat()).toEqual([
      'InteractTargetRef.json, row 5: counts: unknown action "dance", see src/data/ref/countedActions.ts',
      'MainTaskRef.json, row 2: finishCondition: the action "hire" has no target BuildingRef 9',
      'MainTaskRef.json, row 3: finishCondition: unknown action "hyre", see src/data/ref/countedActions.ts',
      'MainTaskRef.json, row 4: finishCondition: the action "worship" has no target with the id 1',
    ]);
    warn.mockRestore();
  });

  it("packs the game's own design tables without warnings", async () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    expect([...(await packTables()).keys()]).toContain('ref/kr_ref0.json');
    expect(warn.mock.calls).toEqual([]);
    warn.mockRestore();
  });
});
