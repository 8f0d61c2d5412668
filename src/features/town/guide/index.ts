import { loadStreet } from '#features/town/mainHall/preloadStreet';
import { host } from '#framework/config/host';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Global } from '#framework/util/Global';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { platformHooks } from '#platform/hooks';
import { GuideMainUI } from '#ui/guide/GuideMain';
import { loadOpeningAnimation } from './film';
import { GuideCmd } from './GuideMediator';
import { GuideMgr } from './GuideMgr';
import { GuideNewProxy } from './GuideNewProxy';
import { GuideUIMgr } from './GuideUIMgr';
import { GuideMainScript } from './view/GuideMainScript';

/**
 * Id of the guide step that plays the opening animation. Players who have completed this step start in the main city.
 */
const OPENING_STEP = 102;
const FIRST_VIEWS = ['MainCityView', 'OpeningView2'];

const startsInCity = (): boolean => !Global.enableGuide || GuideNewProxy.re.isAppointGuideId(OPENING_STEP);

/** Guide that leads new players through the game step by step. */
export const guideFeature: Feature = {
  proxies: [GuideNewProxy],
  commands: [[GuideCmd, NotifyName.GuideInit, NotifyName.GuideClear]],
  plug() {
    GuideMgr.openOverlay = () => LayerMgr.it.guideLayer.addChild(new GuideMainUI()).addScript(GuideMainScript);
    platformHooks.loadFirstView = async () => {
      await (startsInCity() || host.isMiniGame ? loadStreet() : loadOpeningAnimation());
    };
    platformHooks.openFirstView = () => {
      const stands = EventCenter.wait(NotifyName.OpenView, guideFeature, (name) => FIRST_VIEWS.includes(name));
      if (startsInCity()) ViewMgr.it.push('MainCityView');
      if (Global.enableGuide) AppFacade.it.sendNotification(NotifyName.GuideInit);
      return stands;
    };
    gameHooks.isGuided = () => GuideMgr.it.step?.needMask ?? false;
    gameHooks.guideNodeShown = (id, entry) => GuideUIMgr.set(id, entry);
    gameHooks.guideNodesGone = (ids) => GuideUIMgr.removeList(ids);
  },
};
