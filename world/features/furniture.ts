import { decorationValue } from '#features/building/BuildingRules';
import { buildingFurnitureRef, buildingFurnitureSlotRef } from '#features/building/tables';
import { levelOf } from '#features/industry/IndustryRules';
import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '../handlers';
import { goodsOf, take } from '../kit/goods';
import { remember } from '../kit/remember';
import { tableOf } from '../kit/tables';
import type { Player } from '../Player';

const pieces = tableOf(buildingFurnitureRef);
const slots = tableOf(buildingFurnitureSlotRef);

interface Furniture {
  /** When each piece was bought. */
  readonly owned: Record<number, number>;
  /** What stands in each slot. */
  readonly placed: Record<number, number>;
}

const furniture = remember<Furniture>('furniture', () => ({ owned: {}, placed: {} }));

/** Money a minute that it adds to a shop. */
export const decorationOf = (player: Player, shop: number): number =>
  decorationValue(
    Object.keys(furniture(player).owned).flatMap((id) => pieces.get(id) ?? []),
    (slot) => slots.get(slot)?.buildingRefId,
    shop,
  );

/** A place that opens comes with its first piece: nobody visits an empty shop. */
export function furnish(player: Player, shop: number, level: number): void {
  const { owned, placed } = furniture(player);
  const now = player.world.clock.now();
  for (const { refId: slot, buildingRefId, condition } of slots) {
    if (buildingRefId !== shop || placed[slot] || levelOf(condition) > level) continue;
    const first = pieces.find(({ slotId }) => slotId === slot);
    if (!first) continue;
    owned[first.refId] ??= now;
    placed[slot] = first.refId;
    player.tell(CmdCode.BuildingFurnitureUnlockBc, { refId: first.refId });
    player.tell(CmdCode.BuildingFurnitureSlotUnlockBc, { refId: slot, furnitureRefId: first.refId });
  }
}

export function furnitureInfo(player: Player) {
  const { owned, placed } = furniture(player);
  return {
    furnitures: Object.entries(owned).map(([refId, activeTime]) => ({ refId: Number(refId), activeTime })),
    slotInfo: Object.entries(placed).map(([id, piece]) => ({ furnitureSlotId: Number(id), furnitureRefId: piece })),
  };
}

export const handlers: Handlers = {
  [CmdCode.BuildingFurnitureUnlock]: (player, { refId }) => {
    const { owned } = furniture(player);
    const piece = pieces.get(refId);
    if (!piece || owned[refId]) throw new Refusal('这件家具现在不能买');
    if (piece.preRefId && !owned[piece.preRefId]) throw new Refusal('要先买下前一件');
    if (player.record.level < piece.playerLevel) throw new Refusal('等级不够');
    take(player, goodsOf(piece.cost));
    owned[refId] = player.world.clock.now();
    return { refId };
  },
  [CmdCode.BuildingFurnitureSet]: (player, { slotRefId, furnitureRefId }) => {
    const { owned, placed } = furniture(player);
    if (!owned[furnitureRefId] || pieces.get(furnitureRefId)?.slotId !== slotRefId) throw new Refusal('放不下');
    placed[slotRefId] = furnitureRefId;
    return { slotRefId, furnitureRefId };
  },
};
