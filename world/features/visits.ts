import { eAttributeType } from '#framework/enums/talents';
import { CmdCode } from '#protocol/codes';
import type { Handlers } from '../handlers';
import { catInfo } from '../kit/cats';
import { carriedBy, wornBy } from '../kit/companions';
import { flowersIn } from '../kit/flowers';
import { attributeOf, lineUpOf, placesOf, powerOf } from '../kit/partners';
import { anyone } from '../kit/people';
import type { Player } from '../Player';
import { shopsToVisit, totalIncome } from './buildings';
import { furnitureInfo } from './furniture';

/** What somebody sees who looks into her shops. */
function showShops(owner: Player) {
  return {
    makeMoneySpeed: totalIncome(owner),
    identityRefId: owner.record.identityRefId,
    playerLevel: owner.record.level,
    industry: shopsToVisit(owner),
    effectInfo: flowersIn(owner),
    slotInfo: furnitureInfo(owner).slotInfo,
    catInfo: catInfo(owner),
  };
}

/** With what a partner comes. */
function companyOf(owner: Player, talent: number) {
  const [vehicle, pet] = [carriedBy(owner, talent), wornBy(owner, talent)];
  return { vehicle, pet: pet && { ...pet, injectionLevel: pet.injectionInfo?.level } };
}

/** Who fights for her. */
function showLineUp(owner: Player) {
  return {
    power: powerOf(owner),
    canBattleCount: placesOf(owner),
    talent: lineUpOf(owner).map(({ talentRefId, order, star, level }) => ({
      talentRefId,
      order,
      star,
      level,
      power: powerOf(owner, talentRefId!),
      ope: attributeOf(owner, talentRefId!, eAttributeType.operate),
      ...companyOf(owner, talentRefId!),
    })),
  };
}

export const handlers: Handlers = {
  [CmdCode.OtherBuildInfo]: ({ world }, { playerId }) => showShops(anyone(world, playerId)),
  [CmdCode.RemoteOtherBuildInfo]: ({ world }, { playerId }) => showShops(anyone(world, playerId)),
  [CmdCode.OtherBattleTalent]: ({ world }, { playerId }) => showLineUp(anyone(world, playerId)),
  [CmdCode.RemoteOtherBattleTalent]: ({ world }, { playerId }) => showLineUp(anyone(world, playerId)),
};
