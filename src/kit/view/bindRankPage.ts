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
  /**
   * Requests the ids of the clothes that the player wears, to show the player's figure. Without this function, only the
   * name is shown.
   */
  clothes?(): Promise<readonly number[]>;
  /** Requests the ranked player's saved outfits. Used only if the view has an `outfits` control. */
  wardrobe?(): Promise<SavedOutfits | null>;
  /** Id of the honorary title that the player has chosen. */
  readonly honour?: number;
}

/** Content of one tab of a ranking view: the ranked players, guilds or servers, and the player's own row. */
export interface RankingData {
  /** Sorted by rank, best first. */
  readonly rows: readonly RankingRow[];
  /** The player's own row; null if the ranking doesn't show it. */
  readonly own: RankEntry | null;
  /** Whether to leave out the message that the ranking is empty, because a tip has already shown it. */
  readonly isTold?: boolean;
}

export interface RankingTab {
  readonly label: string;
  /** Path of the tab's badge (red dot). */
  readonly badge?: string;
  /** Reason why the ranking can't be viewed yet. Shown when the player taps the tab. */
  readonly closed?: string;
  load(): Promise<RankingData>;
}

/** Shows rankings in a view, with a tab for each. Returns a function that reloads the selected ranking. */
export function bindRankPage(ui: Node & RankUI, kinds: readonly RankingTab[], first = 0): () => Promise<void> {
  const { list, outfits } = ui;
  let kind = kinds[first];
  let shown: RankingTab | undefined;
  let asked = 0;
  /** Prevents a reload from requesting the clothes again if the selected player stays the same. */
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
    // After a reload, select the same entry again. If the first row was selected, keep the first row selected.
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
  // Reload at midnight, because some rankings restart then.
  AppFacade.it.listen(ui, { [CmdCode.HourRefreshBc]: (hour) => void (hour === 0 && retryRequest(load, 2)) });
  return load;
}

/** Key that identifies a row after a reload. Servers and guilds have no player id. Empty ranks have no key. */
const rowKey = ({ name, playerId, serverId }: RankingRow): number | string | undefined =>
  playerId ?? (serverId && `${serverId} ${name}`);

const rankLabel = (places: string | number): string => `${Language.p194}${places}${Language.p195}`;

/** Text for the player's own rank. `none` is shown for rank 0, which means unranked. */
export const ownRankLabel = (place: number, none = Language.p174): string => (place > 0 ? rankLabel(place) : none);

/** Rewards for a range of ranks, as passed to `showRankRewards`. `places` is the range, for example "2_10". */
export interface RankPrize extends Omit<RankRewards, 'claim'> {
  /** Label to show instead of the range of ranks. */
  readonly name?: string;
  /**
   * True if the player can't get these rewards even with a matching rank. Presidents and members of a guild, for
   * example, get different rewards.
   */
  readonly isForOthers?: boolean;
}

/** Converts a design table row with the columns `rank` and `reward` to the rewards for a range of ranks. */
export const parseRankPrize = (row: { readonly rank: string; readonly reward: string }): RankPrize => ({
  places: row.rank,
  rewards: ItemUtils.design2itemList(row.reward),
});

/** Options of `showRankRewards`. The player can claim rewards only if `own` and `take` are set. */
interface RankRewardOptions {
  readonly bands: readonly RankPrize[];
  /** The player's own rank; 0 for none. */
  readonly own?: number;
  readonly state?: 'open' | 'ready' | 'done';
  take?(): Promise<unknown>;
}

const claimableIndex = (rows: readonly RankRewards[]): number =>
  rows.findIndex(({ claim }) => claim?.state === 'ready');

/** Lists the rewards of a ranking. After the contest, the player can claim those for the reached rank. */
export function showRankRewards(
  list: List<RankRewards>,
  { bands, own = 0, state = 'open', take }: RankRewardOptions,
): void {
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
