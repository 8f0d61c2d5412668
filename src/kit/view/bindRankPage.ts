import { ItemUtils } from '#data/item/ItemUtils';
import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';
import type { Node } from '#engine/Node';
import type { List } from '#engine/ui/List';
import { AppFacade } from '#framework/facade/AppFacade';
import { Language } from '#framework/Language';
import { retryRequest } from '#framework/net/retryRequest';
import { PathUtil } from '#framework/util/PathUtil';
import { parseRankRange } from '#framework/util/parseRankRange';
import { CmdCode } from '#protocol/codes';
import type { RankUI } from '#ui/frame/rank';
import type { RankRewards } from '../cell/BandRow';
import type { SavedOutfits } from '../cell/Outfits';
import type { RankEntry } from '../cell/RankRow';
import { bindTabs } from './bindTabs';

/** Row of a ranking: a player, a guild or a server. */
export interface RankingRow extends RankEntry {
  /** Requests the clothes that the player wears. Without it, only the name is shown. */
  clothes?(): Promise<readonly number[]>;
  /** Requests the player's saved outfits, for frames with `outfits`. */
  wardrobe?(): Promise<SavedOutfits | null>;
  /** Id of the title that the player wears. */
  readonly honour?: number;
}

export interface RankingData {
  /** Sorted by rank, best first. */
  readonly rows: readonly RankingRow[];
  /** The player's own row; null if the ranking doesn't show it. */
  readonly own: RankEntry | null;
  /** A tip has already said that the ranking is empty, so the view doesn't repeat it. */
  readonly isTold?: boolean;
}

export interface RankingTab {
  readonly label: string;
  /** Path of the tab's badge. */
  readonly badge?: string;
  /** Why the ranking can't be viewed yet. */
  readonly closed?: string;
  load(): Promise<RankingData>;
}

/**
 * Fills a `rank` frame: a tab for each ranking, its rows, the player's own row, and the figure of the selected player.
 * Late responses for other tabs are ignored; a refused request empties the list. Returns a function that reloads the
 * ranking. A row that the player has selected stays selected.
 */
export function bindRankPage(ui: Node & RankUI, kinds: readonly RankingTab[], first = 0): () => Promise<void> {
  const { list, outfits } = ui;
  let kind = kinds[first];
  let shown: RankingTab | undefined;
  let asked = 0;
  /** True while a reload selects the same row again, whose figure is already dressed. */
  let isDressed = false;

  const choose = (row: RankingRow | null): void => {
    ui.boxLeader.visible = row !== null;
    ui.figure.visible = outfits ? row !== null : row?.clothes !== undefined;
    ui.lbLeader.text = row ? `${rankLabel(row.place)} ${row.name}` : '';
    const honour = DesignationRefMgr.it.getDesignationRefById(row?.honour ?? 0);
    ui.imgTitle.skin = honour ? PathUtil.getTitleUrl(honour.designationRefId) : '';
    ui.lbTitle.text = honour?.name ?? '';
    if (outfits) void outfits.show(row?.wardrobe?.() ?? null);
    else if (row?.clothes && !isDressed) void ui.figure.wear(row.clothes());
  };
  if (outfits) outfits.wornBy(ui.figure, ui.imgGround);
  else ui.figure.standOn(ui.imgGround);

  const empty = (): void => {
    shown = undefined;
    ui.boxNone.visible = ui.boxOwn.visible = false;
    list.selectedIndex = -1;
    list.array = [];
  };

  const load = async (): Promise<void> => {
    const mine = ++asked;
    const board = await kind?.load().catch((reason) => {
      if (mine === asked && shown !== kind && !ui.destroyed) empty();
      throw reason;
    });
    if (!board || mine !== asked || ui.destroyed) return;
    const before: RankingRow | null = shown === kind ? list.selectedItem : null;
    const at = before && rowKey(before) ? board.rows.findIndex((row) => rowKey(row) === rowKey(before)) : -1;
    // The first row is selected by default, so a reload selects the new leader.
    const again = list.selectedIndex > 0 || at === 0 ? at : -1;
    shown = kind;
    isDressed = again >= 0;
    ui.boxNone.visible = board.rows.length === 0 && !board.isTold;
    ui.boxOwn.visible = board.own !== null;
    if (board.own) ui.own.show(board.own);
    list.selectedIndex = -1;
    list.array = board.rows;
    list.selectedIndex = board.rows.length > 0 ? Math.max(0, again) : -1;
    isDressed = false;
  };

  list.selectEnable = true;
  list.selectHandler = () => choose(list.selectedItem);
  choose(null);
  const select = (chosen: RankingTab): Promise<void> => {
    kind = chosen;
    return load();
  };
  if (ui.tab) {
    const closed = (chosen: RankingTab): string => chosen.closed ?? '';
    bindTabs(ui.tab, kinds, { label: ({ label }) => label, badge: ({ badge }) => badge, closed, select, first });
  } else if (kind) void select(kind);
  // Reload at midnight: many rankings restart on Mondays.
  AppFacade.it.listen(ui, { [CmdCode.HourRefreshBc]: (hour) => void (hour === 0 && retryRequest(load, 2)) });
  return load;
}

/** Key to find a row again after a reload. Servers and guilds have no player id; an empty rank has no key. */
const rowKey = ({ name, playerId, serverId }: RankingRow): number | string | undefined =>
  playerId ?? (serverId && `${serverId} ${name}`);

const rankLabel = (places: string | number): string => `${Language.p194}${places}${Language.p195}`;

/** Text for the player's own rank. `none` is shown for rank 0, which means unranked. */
export const ownRankLabel = (place: number, none = Language.p174): string => (place > 0 ? rankLabel(place) : none);

/** Rewards for a range of ranks, which is written as in design tables. */
export interface RankPrize extends Omit<RankRewards, 'claim'> {
  /** Label from the design tables. Default: the range of ranks. */
  readonly name?: string;
  /** Not for the player, even if the rank matches: presidents and members of a guild get different rewards. */
  readonly isForOthers?: boolean;
}

/** Reads the design table row that most rankings use. */
export const parseRankPrize = (row: { readonly rank: string; readonly reward: string }): RankPrize => ({
  places: row.rank,
  rewards: ItemUtils.design2itemList(row.reward),
});

/** Rewards are only listed if `own` or `take` is missing. */
interface Rewards {
  readonly bands: readonly RankPrize[];
  /** The player's own rank; 0 for none. */
  readonly own?: number;
  readonly state?: 'open' | 'ready' | 'done';
  take?(): Promise<unknown>;
}

const claimableIndex = (rows: readonly RankRewards[]): number =>
  rows.findIndex(({ claim }) => claim?.state === 'ready');

/**
 * Lists the rewards of a ranking in `bandRow`s. After the contest, the player can claim those for the own rank, and the
 * list scrolls to them.
 */
export function showRankRewards(list: List<RankRewards>, { bands, own = 0, state = 'open', take }: Rewards): void {
  const before = claimableIndex(list.array);
  list.array = bands.map(({ name, places, note, rewards, isForOthers = false }): RankRewards => {
    const range = parseRankRange(places);
    const isOwn = !isForOthers && own > 0 && range.has(own);
    return {
      places: name || rankLabel(range.label),
      note,
      rewards,
      ...(isOwn && take && state !== 'open' && { claim: { state, now: own, goal: own, take } }),
    };
  });
  const due = claimableIndex(list.array);
  if (due > 0 && due !== before) list.scrollTo(due - 1);
}
