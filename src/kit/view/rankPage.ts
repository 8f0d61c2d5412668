import { ItemUtils } from '#data/item/ItemUtils';
import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';
import type { Node } from '#engine/Node';
import type { List } from '#engine/ui/List';
import { AppFacade } from '#framework/facade/AppFacade';
import { Language } from '#framework/Language';
import { retryRequest } from '#framework/net/retryRequest';
import { PathUtil } from '#framework/util/PathUtil';
import { rankRange } from '#framework/util/rankRange';
import { CmdCode } from '#protocol/codes';
import type { RankUI } from '#ui/frame/rank';
import type { Band } from '../cell/BandRow';
import type { Wardrobe } from '../cell/Outfits';
import type { Ranked } from '../cell/RankRow';
import { bindTabs } from './bindTabs';

/** Somebody on a board. */
export interface Leader extends Ranked {
  /** Asks what she wears. Without it, her name alone is shown. */
  clothes?(): Promise<readonly number[]>;
  /** Asks for all that she saved to wear, where the frame has its `outfits`. */
  wardrobe?(): Promise<Wardrobe | null>;
  /** The title that she bears. */
  readonly honour?: number;
}

export interface Board {
  /** The best first. */
  readonly rows: readonly Leader[];
  /** The player's own place; nothing on a board that doesn't tell. */
  readonly own: Ranked | null;
  /** She has heard that nobody is on it. */
  readonly isTold?: boolean;
}

export interface RankKind {
  readonly label: string;
  /** The path of its badge. */
  readonly badge?: string;
  /** Why it can't be looked at yet. */
  readonly closed?: string;
  load(): Promise<Board>;
}

/**
 * Fills a `rank` frame: a tab for each kind of board, its rows, the player's own, and whoever is chosen, dressed. An
 * answer for a tab that was left is dropped, and a board that is refused shows none of the others' rows. Gives what loads
 * the board again; whoever was chosen below the first stays so.
 */
export function rankPage(ui: Node & RankUI, kinds: readonly RankKind[], first = 0): () => Promise<void> {
  const { list, outfits } = ui;
  let kind = kinds[first];
  let shown: RankKind | undefined;
  let asked = 0;
  /** Whoever was chosen is so again, and wears it already. */
  let isDressed = false;

  const choose = (row: Leader | null): void => {
    ui.boxLeader.visible = row !== null;
    ui.figure.visible = outfits ? row !== null : row?.clothes !== undefined;
    ui.lbLeader.text = row ? `${placeText(row.place)} ${row.name}` : '';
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
    const before: Leader | null = shown === kind ? list.selectedItem : null;
    const at = before && idOf(before) ? board.rows.findIndex((row) => idOf(row) === idOf(before)) : -1;
    // The first one was chosen by nobody: whoever leads now takes that place.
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
  const select = (chosen: RankKind): Promise<void> => {
    kind = chosen;
    return load();
  };
  if (ui.tab) {
    const closed = (chosen: RankKind): string => chosen.closed ?? '';
    bindTabs(ui.tab, kinds, { label: ({ label }) => label, badge: ({ badge }) => badge, closed, select, first });
  } else if (kind) void select(kind);
  // Many boards begin anew on a Monday.
  AppFacade.it.listen(ui, { [CmdCode.HourRefreshBc]: (hour) => void (hour === 0 && retryRequest(load, 2)) });
  return load;
}

/** Servers compete, too, and guilds of one server; a free place is nobody's. */
const idOf = ({ name, playerId, serverId }: Leader): number | string | undefined =>
  playerId ?? (serverId && `${serverId} ${name}`);

const placeText = (places: string | number): string => `${Language.p194}${places}${Language.p195}`;

/** Her own place in words; 0 is none, which a board may say in words of its own. */
export const ownPlace = (place: number, none = Language.p174): string => (place > 0 ? placeText(place) : none);

/** What some places win, written as the design tables do. */
export interface Prize extends Omit<Band, 'claim'> {
  /** What operators call these places; without it, their numbers are said. */
  readonly name?: string;
  /** The player wins something else there, such as the president of a guild. */
  readonly isForOthers?: boolean;
}

/** A row of the tables that most boards have. */
export const rankPrize = (row: { readonly rank: string; readonly reward: string }): Prize => ({
  places: row.rank,
  rewards: ItemUtils.design2itemList(row.reward),
});

/** Where nothing is claimed, the bands are all. */
interface Rewards {
  readonly bands: readonly Prize[];
  /** The player's own place; 0 when she has none. */
  readonly own?: number;
  readonly state?: 'open' | 'ready' | 'done';
  take?(): Promise<unknown>;
}

const dueIn = (rows: readonly Band[]): number => rows.findIndex(({ claim }) => claim?.state === 'ready');

/**
 * Lists in `bandRow`s what the places of a board win. Her own band can be claimed once the contest is over; then the
 * list begins near it.
 */
export function rankRewards(list: List<Band>, { bands, own = 0, state = 'open', take }: Rewards): void {
  const before = dueIn(list.array);
  list.array = bands.map(({ name, places, note, rewards, isForOthers = false }): Band => {
    const range = rankRange(places);
    const isOwn = !isForOthers && own > 0 && range.has(own);
    return {
      places: name || placeText(range.label),
      note,
      rewards,
      ...(isOwn && take && state !== 'open' && { claim: { state, now: own, goal: own, take } }),
    };
  });
  const due = dueIn(list.array);
  if (due > 0 && due !== before) list.scrollTo(due - 1);
}
