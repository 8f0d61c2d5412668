import { CmdCode } from '#protocol/codes';
import type { Handlers } from '../handlers';
import { catInfo } from '../kit/cats';
import { flowersIn } from '../kit/flowers';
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

export const handlers: Handlers = {
  [CmdCode.OtherBuildInfo]: ({ world }, { playerId }) => showShops(anyone(world, playerId)),
  [CmdCode.RemoteOtherBuildInfo]: ({ world }, { playerId }) => showShops(anyone(world, playerId)),
};
