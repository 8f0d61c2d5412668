import type { Columns, Row, RowOf, Table } from '#data/ref/table';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { readActivityRows } from '#features/activities/activity/readActivityRows';
import { DialogueRefMgr } from '#features/story/plot/DialogueRefMgr';
import { ClothingStageRefMgr } from '#features/wardrobe/dress/DressRefs';
import { KeyedList } from '#framework/util/KeyedList';
import { pickRandom } from '#framework/util/pickRandom';
import * as tables from './tables';

export type ObservatoryConfig = RowOf<typeof tables.observatoryConfigRef>;
export type ObservatoryStage = RowOf<typeof tables.observatoryStageRef>;
/** Partner who has an astrology question, with the partner's words after each outcome. */
export type AstrologyGuest = RowOf<typeof tables.observatoryAstrologyGuestRef>;
export type ObservatoryPassLevel = RowOf<typeof tables.observatoryEasyPassRef>;

/** Rows of a table, sorted and indexed by a column. If two rows have the same key, the later one is used. */
function sortAndIndex<C extends Columns, K extends keyof C>(
  activity: DynamicActivityVO,
  table: Table<C>,
  key: K,
): KeyedList<Row<C>, Row<C>[K]> {
  const rows = new KeyedList<Row<C>, Row<C>[K]>((row) => row[key]);
  rows.fill(readActivityRows(activity, table).sort((a, b) => Number(a[key]) - Number(b[key]) || 0));
  return rows;
}

/** Design tables (game configuration) of one observatory, such as its stages, tasks and shop goods. */
export class ObservatoryRefMgr {
  private readonly config: ObservatoryConfig;
  private readonly signs = sortAndIndex(this.activity, tables.observatorySignRef, 'days');
  private readonly tasks = sortAndIndex(this.activity, tables.observatoryTaskRef, 'id');
  private readonly levels = sortAndIndex(this.activity, tables.observatoryEasyPassRef, 'level');
  private readonly goods = sortAndIndex(this.activity, tables.observatoryShopRef, 'refId');
  private readonly stages = sortAndIndex(this.activity, tables.observatoryStageRef, 'refId');
  private readonly outcomes = sortAndIndex(this.activity, tables.observatoryAstrologyRef, 'chooseParam');
  private readonly cards = sortAndIndex(this.activity, tables.observatoryAstrologyCardRef, 'refId');
  private readonly guests = sortAndIndex(this.activity, tables.observatoryAstrologyGuestRef, 'refId');

  constructor(private readonly activity: DynamicActivityVO) {
    const [config] = readActivityRows(activity, tables.observatoryConfigRef);
    if (!config) throw new Error('observatoryConfigRef is empty');
    this.config = config;
  }

  /** Registers this observatory's contests and dialogues, so that the wardrobe and the story views find them by id. */
  setDialogueAndStage(): void {
    ClothingStageRefMgr.it.setObservatoryStage(readActivityRows(this.activity, tables.observatoryClothingStageRef));
    DialogueRefMgr.it.setObservatoryDialogue(readActivityRows(this.activity, tables.observatoryDialogueRef));
  }

  getConfigRef = () => this.config;
  getSignRef = (days: number) => this.signs.get(days);
  getSignRefs = () => this.signs.all;
  getTaskRefs = () => this.tasks.all;
  getEasyPassRef = (level: number) => this.levels.get(level);
  getEasyPassRefs = () => this.levels.all;
  getShopRef = (refId: number) => this.goods.get(refId);
  getShopRefsByType = (type: tables.EObservatoryShopType) => this.goods.all.filter((row) => row.type === type);
  getStageRef = (refId: number) => this.stages.get(refId);
  getStageRefs = () => this.stages.all;
  getAstrologyRef = (chooseParam: string) => this.outcomes.get(chooseParam);
  getAstrologyCardRef = (refId: number) => this.cards.get(refId);
  getAstrologyGuestRef = (refId: number) => this.guests.get(refId);
  getRandomAstrologyGuestRef = () => pickRandom(this.guests.all);
}
