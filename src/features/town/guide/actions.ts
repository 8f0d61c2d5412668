import { GlobalData } from '#data/player/GlobalData';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { PlotUtil } from '#features/story/plot/PlotUtil';
import { host } from '#framework/config/host';
import { eBackgroundMusic } from '#framework/enums/views';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import type { BaseMediator } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { loadView } from '#framework/view/viewSources';
import { CmdCode } from '#protocol/codes';
import type { guideActionNames } from './enums';
import type { GuideStepParams } from './tables';

type Finish = () => void;

/** Additional action of a guide step, such as opening a view or playing a story scene. */
export interface GuideAction {
  /** Called when the step begins. Call `finish` to complete the step. */
  exeUI?(info: GuideStepParams, finish: Finish): void;
  /** Event handlers that are active while the step is played. Call `finish` to complete the step. */
  listens?(info: GuideStepParams, finish: Finish): EventHandlers;
  /** Whether the player has already reached the step's goal, such as hiring enough workers. */
  isReached?(info: GuideStepParams): boolean;
  /** True if the action completes the step by calling `finish`, so that taps on the control don't count. */
  readonly endsStep?: true;
}

const openWay = ({ fnId = 0 }: GuideStepParams): void => void GetWayMgr.it.pushMediatorOfId(fnId);
const openView = ({ mediatorName }: GuideStepParams): void => {
  if (mediatorName) ViewMgr.it.push<any>(mediatorName);
};
const hasWorkers = ({ refId = 0, triggerCount = 0 }: GuideStepParams): boolean =>
  (BuildingProxy.re.getIndustryInfoVO(refId)?.workerNum ?? 0) >= triggerCount;

/** Actions of guide steps, by their name in the design tables. */
const guideActions: Readonly<Record<(typeof guideActionNames)[number], GuideAction>> = {
  /**
   * Plays the opening animation. Opens the main city instead if the animation fails to load, and in mini-game hosts,
   * which require a fast start.
   */
  GuideExeAnimationBO: {
    endsStep: true,
    listens: (_info, finish) => ({ [NotifyName.GUIDE_OPENING_VIEW2]: finish }),
    async exeUI(_info, finish) {
      const film = host.isMiniGame ? undefined : await loadView('OpeningView2');
      // The player may have logged out while the view was loading. Then `isNew` is true.
      if (GlobalData.isNew) return;
      ViewMgr.it.push(film ? 'OpeningView2' : 'MainCityView');
      if (!film) finish();
    },
  },
  /** Plays a scene of the story. */
  GuideExePlotBO: {
    endsStep: true,
    exeUI: ({ storyId = 0 }, finish) => PlotUtil.openPlotDialogView(storyId, eBackgroundMusic.Building, finish),
  },
  GuideExeOpenUIByNameBO: { exeUI: openView },
  GuideExeOpenUIByFnIdBO: { exeUI: openWay },
  GuideExeOpenUIByFnIdAndFinishGuideBO: {
    endsStep: true,
    exeUI: openWay,
    listens: ({ fnId }, finish) => ({
      [VZNotifyName.MediatorOpen]: (view: BaseMediator) => view.fnId === fnId && finish(),
    }),
  },
  /** Scrolls the home, the street or the city until the building for the step is visible. */
  GuideExeGuideBuildBO: {
    exeUI: ({ buildingName = '' }) => EventCenter.eventAll(NotifyName.SceneBuildingScroll, buildingName),
  },
  GuideRecruitStaffBO: {
    endsStep: true,
    isReached: hasWorkers,
    listens: (info, finish) => ({ [CmdCode.IndustryRecruitment]: () => hasWorkers(info) && finish() }),
  },
  GuideExeCloseUIByNameBO: {},
  GuideExeCloseAnimationBO: {},
};

export const guideActionOf = ({ external = '' }: GuideStepParams): GuideAction | undefined =>
  (guideActions as Readonly<Record<string, GuideAction>>)[external];
