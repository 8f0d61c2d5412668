import { decorationValue } from '#features/building/BuildingRules';
import { buildingFurnitureRef, buildingFurnitureSlotRef } from '#features/building/tables';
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
    Object.keys(furniture(player).owned).map((id) => pieces.get(id)!),
    (slot) => slots.get(slot)?.buildingRefId,
    shop,
  );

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
