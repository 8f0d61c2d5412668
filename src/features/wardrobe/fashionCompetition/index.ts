import { DressType } from '#features/wardrobe/dress/DressUtil';
import { dressHooks } from '#features/wardrobe/dress/hooks';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { showAnswerReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { fashionCompetitionCtrl } from './badges';
import { FashionCompetitionProxy, LikeType } from './FashionCompetitionProxy';
import { showCompetitionTheme } from './showCompetitionTheme';

/** Weekly fashion competition: players enter an outfit for a theme, and like the outfits of others. */
export const fashionCompetitionFeature: Feature = {
  proxies: [FashionCompetitionProxy],
  ways: { [eOpenRefId.FashionCompetition]: 'FashionCompetitionView' },
  badges: [fashionCompetitionCtrl],
  login: {
    [CmdCode.FashionCompetitionInfo]: { send: () => FashionCompetitionProxy.re.sendCmdFashionCompetitionInfoReqMsg() },
  },
  after: {
    [CmdCode.FashionCompetitionDress]: () => UIHelper.showTips(Language.p326),
    [CmdCode.FashionCompetitionLikeReward]: showAnswerReward,
  },
  refused: {
    // Refresh the list of friends: the liked player may have ended the friendship.
    [CmdCode.FashionCompetitionLike]({ type }) {
      if (type === LikeType.friend) void FashionCompetitionProxy.re.sendCmdFashionCompetitionFriendRankReqMsg();
    },
  },
  plug() {
    dressHooks.competitionEntry = () => FashionCompetitionProxy.re.getFcDressClothes();
    const { showBanner } = dressHooks;
    dressHooks.showBanner = (place, type, stage, extra) => {
      if (type === DressType.Fc) void showCompetitionTheme(place, Number(extra));
      else showBanner(place, type, stage, extra);
    };
  },
};
