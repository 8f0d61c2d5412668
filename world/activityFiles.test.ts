import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { beforeAll, describe, expect, it } from 'vitest';
import { countedActions } from '#data/ref/countedActions';
import type { Table } from '#data/ref/table';
import { CmdDynamicActivityInfo, CmdEnumActivityType } from '#protocol/net';
import { checkGoals, checkTables, type TableSource } from '../tools/tables/check';
import { declaredTables, readTableSources, tableForFile, tablePaths } from '../tools/tables/pack';
import { calendar, parseCalendar, roundOn } from './kit/calendar';
import { rankingMeasures } from './kit/measures';
import { products } from './kit/products';
import { createWorld } from './world';

const FOLDER = join(import.meta.dirname, 'activities');
const files = readdirSync(FOLDER).map((file) => [file.replace('.json', ''), read(file)] as const);

function read(file: string) {
  return JSON.parse(readFileSync(join(FOLDER, file), 'utf8'));
}

let declared: Map<string, Table>;
let design: TableSource[];
beforeAll(async () => {
  declared = await declaredTables();
  design = readTableSources(tablePaths(), declared);
  // Features register the measures of contests when they are loaded.
  await (await createWorld()).close();
});

it('has no invalid entry in the calendar', () => {
  expect(parseCalendar(readFileSync(calendar.file, 'utf8')).faults).toEqual([]);
});

it('schedules only activities that have a file', () => {
  const names = files.map(([name]) => name);
  expect(calendar.lines.filter(({ activity }) => !names.includes(activity))).toEqual([]);
});

it('compares only known actions and values in contests', () => {
  const known = [...Object.keys(countedActions), ...rankingMeasures.keys()];
  expect(files.filter(([, { score }]) => score && !known.includes(score.by)).map(([name]) => name)).toEqual([]);
});

describe.each(files)('activity file "%s"', (name, { id, type, info, tokens = [], tables }) => {
  it('defines an activity with a known type, a unique id and a calendar entry', () => {
    expect(CmdEnumActivityType[type]).toBeTypeOf('number');
    expect(files.filter(([, other]) => other.id === id)).toHaveLength(1);
    expect(calendar.lines.map(({ activity }) => activity)).toContain(name);
    // Fields that the message doesn't declare would be lost when it is encoded.
    expect(CmdDynamicActivityInfo.decode(CmdDynamicActivityInfo.encode(info).finish())).toMatchObject(info);
  });

  it('contains no table row for days after the end of the activity', () => {
    const [line] = calendar.lines.filter(({ activity }) => activity === name);
    const daysIn = ({ day, days, finishCondition, payDays, startDay, targetValue }: Record<string, any>): number[] => [
      ...[day, days, payDays, startDay].filter(Number),
      ...(finishCondition?.type === 'loginTotalDay' ? [finishCondition.target ?? targetValue] : []),
    ];
    const rows = Object.values(tables as Record<string, object[]>).flat();
    expect(rows.filter((row) => daysIn(row).some((days) => days > line!.runs))).toEqual([]);
  });

  it('defines an activity with valid tables, tokens and products', () => {
    const own = Object.entries(tables).map(
      ([table, rows]): TableSource => ({
        file: table,
        table: tableForFile(table, declared),
        rows: rows as TableSource['rows'],
      }),
    );
    expect(checkTables([...design, ...own])).toEqual([]);
    expect(checkGoals([...design, ...own])).toEqual([]);
    const items = design.filter(({ table }) => table.name === 'ItemRef').flatMap(({ rows }) => rows);
    expect(tokens.filter((token: number) => !items.some(({ refId }) => refId === token))).toEqual([]);
    const sold = own.flatMap(({ rows }) => rows).flatMap(({ productId }) => productId || []);
    expect(sold.filter((product) => !products.some((one) => one.id === product))).toEqual([]);
  });
});

it('never sells a product under the same row id in two seasons of an activity', () => {
  const sold = files.flatMap(([, { type, tables }]) =>
    Object.entries(tables as Record<string, Record<string, unknown>[]>).flatMap(([table, rows]) =>
      rows.filter(({ productId }) => productId).map(({ refId, productId }) => [type, table, refId, productId].join()),
    ),
  );
  expect(sold.filter((one, index) => sold.indexOf(one) !== index)).toEqual([]);
});

it('ends each round of an activity before its next round begins', () => {
  const { lines } = calendar;
  expect(lines.filter(({ runs, awards = 0, every = 0 }) => every > 0 && every < runs + awards)).toEqual([]);
});

it('schedules starlight contests only while an observatory activity runs', () => {
  const linesOf = (kind: (file: any) => boolean) =>
    calendar.lines.filter(({ activity }) => kind(files.find(([name]) => name === activity)?.[1] ?? {}));
  const observatories = linesOf(({ type }) => type === 'observatory');
  const contests = linesOf(({ score }) => score?.by === 'starlight');
  const isPlayed = (lines: typeof contests) => (day: number) =>
    lines.some((line) => day < (roundOn(line, day, 1, 1)?.end ?? 0));
  const days = Array.from({ length: 365 }, (_, i) => i + 1).filter(isPlayed(contests));
  expect(contests).not.toEqual([]);
  expect(days.filter((day) => !isPlayed(observatories)(day))).toEqual([]);
});
