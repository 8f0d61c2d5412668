import { favoriteSoulmateOf } from '#features/partners/globalTalent/world/cities';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdOtherHomeInfoRspMsg } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { publicProfile, requirePlayer, requireValidName } from '#world/kit/people';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

const home = definePlayerState('home', () => ({ name: '' }));

const MAX_NAME = 14;
/** Level from which bots can own a manor. Only every third bot does. */
const MANOR_LEVEL = 12;
const BOTS_PER_MANOR = 3;

/** Clothes that the player's public profile shows. */
function clothesOf(player: Player) {
  const { customizeInfo = [], favoriteIndex } = publicProfile(player);
  return { look: (customizeInfo.find(({ index }) => index === favoriteIndex) ?? customizeInfo[0])?.look ?? {} };
}

const homeOf = (world: World, playerId: number): MessageBody<CmdOtherHomeInfoRspMsg> => {
  const lady = requirePlayer(world, playerId);
  const soulmate = favoriteSoulmateOf(lady);
  return {
    clothingInfo: clothesOf(lady),
    ...(soulmate && { soulmate, soulmateInfo: { clothingRefId: soulmate.clothingRefId } }),
    unlockHome: lady.isNeighbour && lady.id % BOTS_PER_MANOR === 0 && lady.record.level >= MANOR_LEVEL,
  };
};

export const requestHandlers: Handlers = {
  [CmdCode.PlayerMansionInfo]: (player) => ({ clothingInfo: clothesOf(player), homeName: home(player).name }),
  [CmdCode.PlayerMansionSave]: (player, { homeName }) => {
    const name = requireValidName(homeName, MAX_NAME);
    home(player).name = name;
    return { homeName: name };
  },
  [CmdCode.OtherHomeInfo]: ({ world }, { playerId }) => homeOf(world, playerId),
  [CmdCode.RemoteOtherHomeInfo]: ({ world }, { playerId }) => homeOf(world, playerId),
};
