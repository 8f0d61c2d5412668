import { publicShops, totalIncome } from '#features/business/building/world/buildings';
import { furnitureInfo } from '#features/business/building/world/furniture';
import { catInfo } from '#features/business/luckyCat/world/cats';
import { eAttributeType } from '#framework/enums/talents';
import { CmdCode } from '#protocol/codes';
import type { Handlers } from '#world/handlers';
import { petOfPartner, vehicleOfPartner } from '#world/kit/companions';
import { flowersByShop } from '#world/kit/flowers';
import { lineUpOf, maxLineUpSize, partnerAttributeOf, powerOf } from '#world/kit/partners';
import { requirePlayer } from '#world/kit/people';
import type { Player } from '#world/Player';

/** Data about a player's shops that other players may see. */
function shopsInfo(owner: Player) {
  return {
    makeMoneySpeed: totalIncome(owner),
    identityRefId: owner.record.identityRefId,
    playerLevel: owner.record.level,
    industry: publicShops(owner),
    effectInfo: flowersByShop(owner),
    slotInfo: furnitureInfo(owner).slotInfo,
    catInfo: catInfo(owner),
  };
}

/** Vehicle and pet of a partner. */
function companionsOf(owner: Player, talent: number) {
  const [vehicle, pet] = [vehicleOfPartner(owner, talent), petOfPartner(owner, talent)];
  return { vehicle, pet: pet && { ...pet, injectionLevel: pet.injectionInfo?.level } };
}

/** Data about a player's line-up (the partners who fight in battles) that other players may see. */
function lineUpInfo(owner: Player) {
  return {
    power: powerOf(owner),
    canBattleCount: maxLineUpSize(owner),
    talent: lineUpOf(owner).map(({ talentRefId, order, star, level }) => ({
      talentRefId,
      order,
      star,
      level,
      power: powerOf(owner, talentRefId!),
      ope: partnerAttributeOf(owner, talentRefId!, eAttributeType.operate),
      ...companionsOf(owner, talentRefId!),
    })),
  };
}

export const requestHandlers: Handlers = {
  [CmdCode.OtherBuildInfo]: ({ world }, { playerId }) => shopsInfo(requirePlayer(world, playerId)),
  [CmdCode.RemoteOtherBuildInfo]: ({ world }, { playerId }) => shopsInfo(requirePlayer(world, playerId)),
  [CmdCode.OtherBattleTalent]: ({ world }, { playerId }) => lineUpInfo(requirePlayer(world, playerId)),
  [CmdCode.RemoteOtherBattleTalent]: ({ world }, { playerId }) => lineUpInfo(requirePlayer(world, playerId)),
};
