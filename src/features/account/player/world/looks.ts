import { avatarRef, designationRef } from '#data/ref/tables/tables';
import { rowAttributes } from '#features/partners/fight/AttributeRules';
import { CmdCode } from '#protocol/codes';
import { CmdItemType, CmdPlayerPersonalityType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, items, ownedCount, rewardHandlers } from '#world/kit/goods';
import { commonBonusProviders, recalculatePower } from '#world/kit/partners';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

const { avatar, avatarFrame, chatBubble, designation } = CmdPlayerPersonalityType;

/** Avatar, avatar frame and chat bubble of a new player. `GRADE_GIFTS` lists what each grade (social rank) adds. */
const FIRST_LOOKS = { [avatar]: 110001, [avatarFrame]: 120001, [chatBubble]: 130001 };
const FIRST_TITLE = 140001;
const GRADE_GIFTS: Readonly<Record<number, readonly [title: number, ...looks: number[]]>> = {
  2: [140002, 120002, 130002],
  3: [140003, 120003, 130005],
  4: [140004, 120005, 130006],
  5: [140005, 120006],
  6: [140006, 120007],
};

const TYPE_BY_ITEM_TYPE: Readonly<Record<number, CmdPlayerPersonalityType>> = {
  [CmdItemType.avatarItem]: avatar,
  [CmdItemType.avatarFrameItem]: avatarFrame,
  [CmdItemType.chatBubbleItem]: chatBubble,
};

const personalityTypeOf = (item: number): CmdPlayerPersonalityType | undefined =>
  TYPE_BY_ITEM_TYPE[items.get(item)?.type ?? 0];

const titleRows = loadRows(designationRef);
const avatarRows = loadRows(avatarRef);

interface Title {
  readonly refId: number;
  readonly days: number;
  readonly active: boolean;
  readonly overTime: number;
}

interface Looks {
  readonly worn: Record<number, number>;
  /** Ids of new titles, avatars, frames and bubbles that the player hasn't seen yet, by type. */
  readonly news: Record<number, number[]>;
  readonly titles: Title[];
}

const looks = definePlayerState<Looks>(
  'looks',
  () => ({ worn: { ...FIRST_LOOKS }, news: {}, titles: [] }),
  // Bots wear the title and the avatar frame of their grade.
  ({ id, record }) => {
    const [title = 0, frame = FIRST_LOOKS[avatarFrame]] = GRADE_GIFTS[record.identityRefId] ?? [];
    const head = avatarRows[id % avatarRows.length]!.avatarRefId;
    return { worn: { ...FIRST_LOOKS, [avatar]: head, [avatarFrame]: frame, [designation]: title } };
  },
);

commonBonusProviders.push((player) =>
  looks(player).titles.flatMap(({ active, refId }) => (active ? rowAttributes(titleRows.get(refId)) : [])),
);

const wornBy = (player: Player) =>
  Object.entries(looks(player).worn).map(([type, refId]) => ({ type: Number(type), refId }));

const newLooksOf = (player: Player) => {
  const { news } = looks(player);
  return [avatar, avatarFrame, chatBubble, designation].map((type) => ({ type, newPersonality: news[type] ?? [] }));
};

function addNewLook(player: Player, type: CmdPlayerPersonalityType, id: number): void {
  const { news } = looks(player);
  news[type] = [...(news[type] ?? []), id];
  player.tell(CmdCode.NewPlayerPersonalityBc, { newPersonality: [{ type, newPersonality: [id] }] });
}

function addTitle(player: Player, title: Title): void {
  looks(player).titles.push(title);
  player.tell(CmdCode.DesignationNewBc, { info: [title] });
  if (title.active) recalculatePower(player);
  addNewLook(player, designation, title.refId);
}

/** Updates a title that the player already has. Returns false if the player doesn't have the title. */
function changeTitle(player: Player, title: Title): boolean {
  const { titles } = looks(player);
  const index = titles.findIndex(({ refId }) => refId === title.refId);
  if (index < 0) return false;
  titles[index] = title;
  player.tell(CmdCode.DesignationChangeBc, { info: title });
  if (title.active) recalculatePower(player);
  return true;
}

/** Gives a title to the player, or extends its duration if the player already has it. */
function giveTitle(player: Player, refId: number): void {
  const days = titleRows.get(refId)?.validDays ?? 0;
  const held = looks(player).titles.find((title) => title.refId === refId);
  if (!held) addTitle(player, { refId, days, active: false, overTime: 0 });
  else if (!held.active) changeTitle(player, { ...held, days: held.days + days });
  else if (held.overTime > 0) changeTitle(player, { ...held, overTime: held.overTime + days * DAY });
}

function removeExpiredTitles(player: Player): void {
  const now = player.world.clock.now();
  // Keep titles that expire at exactly this moment: the player may win the same title again, which extends it.
  const over = looks(player).titles.filter(({ overTime }) => overTime > 0 && overTime < now);
  takeBackLooks(
    player,
    over.map(({ refId }) => refId),
  );
}

/** Lends a player titles until `overTime`, and avatar frames or chat bubbles until `takeBackLooks` is called. */
export function lendLooks(player: Player, ids: readonly number[], overTime: number): void {
  for (const id of ids) {
    const row = titleRows.get(id);
    const title = row && { refId: id, days: row.validDays, active: true, overTime };
    if (title) changeTitle(player, title) || addTitle(player, title);
    else if (ownedCount(player, id) === 0) grant(player, [{ id, count: 1 }]);
    // Let bots wear the new look immediately: they never choose one themselves.
    if (player.isNeighbour) looks(player).worn[personalityTypeOf(id) ?? designation] = id;
  }
}

/** Removes titles, avatars, frames or bubbles from a player, who also stops wearing them. */
export function takeBackLooks(player: Player, ids: readonly number[]): void {
  const own = looks(player);
  for (const id of ids) {
    const index = own.titles.findIndex(({ refId }) => refId === id);
    if (index >= 0) own.titles.splice(index, 1);
    else if (ownedCount(player, id) > 0) deduct(player, [{ id, count: ownedCount(player, id) }]);
    const kind = personalityTypeOf(id) ?? designation;
    own.news[kind] = own.news[kind]?.filter((one) => one !== id) ?? [];
    if (own.worn[kind] === id) own.worn[kind] = FIRST_LOOKS[kind as keyof typeof FIRST_LOOKS] ?? 0;
    if (index < 0) continue;
    player.tell(CmdCode.DesignationOverBc, { refId: id });
    recalculatePower(player);
  }
}

function mayWear(player: Player, type: CmdPlayerPersonalityType, refId: number): boolean {
  if (type === designation) return looks(player).titles.some((title) => title.refId === refId && title.active);
  return personalityTypeOf(refId) === type && ownedCount(player, refId) > 0;
}

export const requestHandlers: Handlers = {
  [CmdCode.NewPlayerPersonality]: (player) => ({ newPersonality: newLooksOf(player) }),
  [CmdCode.ClickNewPlayerPersonality]: (player, { personality }) => {
    for (const { type } of personality) delete looks(player).news[type];
    return { newPersonality: newLooksOf(player) };
  },
  [CmdCode.ChangePlayerPersonality]: (player, { playerPersonality }) => {
    const { type = avatar, refId = 0 } = playerPersonality ?? {};
    if (refId !== 0 && !mayWear(player, type, refId)) throw new Refusal('还没有得到它');
    looks(player).worn[type] = refId;
    return { playerPersonality };
  },
  [CmdCode.DesignationList]: (player) => ({ info: looks(player).titles }),
  [CmdCode.ActiveDesignation]: (player, { refId }) => {
    const { titles } = looks(player);
    const index = titles.findIndex((title) => title.refId === refId && !title.active);
    const title = titles[index];
    if (!title) throw new Refusal('没有等待激活的称号');
    const overTime = title.days > 0 ? player.world.clock.now() + title.days * DAY : 0;
    titles[index] = { ...title, active: true, overTime };
    recalculatePower(player);
    return { info: titles[index] };
  },
};

// Add titles to the player's list of titles, not to the bag.
rewardHandlers.set(CmdItemType.playerTitle, (player, { id }) => {
  giveTitle(player, id);
  return [];
});

export function start(world: World): void {
  world.events.on('created', (player) => {
    for (const id of Object.values(FIRST_LOOKS)) player.record.items[id] = 1;
    giveTitle(player, FIRST_TITLE);
  });
  world.events.on('entered', removeExpiredTitles);
  world.clock.each('slow', () => {
    for (const player of world.online()) removeExpiredTitles(player);
  });
  world.events.on('gained', (player, id, count) => {
    const kind = personalityTypeOf(id);
    // Mark only the first copy of an avatar, frame or chat bubble as new: festivals repeat their rewards.
    if (kind && ownedCount(player, id) <= count) addNewLook(player, kind, id);
  });
  world.events.on('happened', (player, what) => {
    const gifts = what === 'grade' && GRADE_GIFTS[player.record.identityRefId];
    if (!gifts) return;
    const [title, ...others] = gifts;
    giveTitle(player, title);
    grant(
      player,
      others.map((id) => ({ id, count: 1 })),
    );
  });
  world.events.on('profile', (player, record) => {
    record.playerPersonality = wornBy(player);
  });
  world.events.on('card', (player, card) => {
    card.playerPersonality = wornBy(player);
    card.designationRefId = looks(player).worn[designation] ?? 0;
  });
}
