import { GlobalData } from '#data/player/GlobalData';
import { Badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { SocketMgr } from '#framework/net/SocketMgr';
import { CmdCode } from '#protocol/codes';
import { FashionCompetitionProxy } from './FashionCompetitionProxy';

const { FC_JOIN_BTN, FC_TAKE_FRIEND, FC_TAKE_REWARD, FC_TO_LIKE_BTN, FC_TO_LIKE_BTN_CAN } = RPPath;
const { FashionCompetitionInfo, FashionCompetitionQuery, FashionCompetitionLike, FashionCompetitionDress } = CmdCode;
const { FashionCompetitionLikeReward, FashionCompetitionFriendRank } = CmdCode;

class FashionCompetitionCtrl extends Badges {
  /** Requests the data that the badges need, without the busy overlay. */
  override init(): void {
    super.init();
    const { re } = FashionCompetitionProxy;
    SocketMgr.it.quietly(() => void re.sendCmdFashionCompetitionQueryReqMsg());
    SocketMgr.it.quietly(() => void re.sendCmdFashionCompetitionFriendRankReqMsg());
  }
}

/** Badges of the fashion competition. A tap on the entry or like button hides its badge until the next login. */
export const fashionCompetitionCtrl = new FashionCompetitionCtrl({
  fnId: eOpenRefId.FashionCompetition,
  on: [
    FashionCompetitionInfo,
    FashionCompetitionQuery,
    FashionCompetitionLike,
    FashionCompetitionDress,
    FashionCompetitionLikeReward,
    FashionCompetitionFriendRank,
    CmdCode.VipModuleChallengeCountBc,
    CmdCode.HourRefreshBc,
  ],
  lights: {
    [FC_JOIN_BTN]: () => {
      const { re } = FashionCompetitionProxy;
      return re.isActivityTime() && re.loginRpJoinShow && !re.isJoinActivity();
    },
    [FC_TO_LIKE_BTN]: () => {
      const { re } = FashionCompetitionProxy;
      const isReady = canLike() && re.canTakeLikeReward();
      const calls = canLike() && re.loginRpLikeShow && re.hasLikeCount() && re.getHasClothes();
      return { [FC_TO_LIKE_BTN_CAN]: calls || isReady, [FC_TAKE_REWARD]: isReady };
    },
    [FC_TAKE_FRIEND]: () => {
      const { re } = FashionCompetitionProxy;
      const isNew = (id: number): boolean => id !== GlobalData.player.playerId && !re.targetIsLike(id);
      return canLike() && re.canLikeFriend() && re.getFriendRank().some(({ playerId }) => isNew(playerId));
    },
  },
});

const canLike = (): boolean =>
  FashionCompetitionProxy.re.isActivityTime() && FashionCompetitionProxy.re.canToLikeOther().can;
