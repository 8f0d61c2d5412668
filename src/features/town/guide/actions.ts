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
import type { actionNames } from './enums';
import type { GuideInfo } from './tables';

type Finish = () => void;

/** What a step does besides pointing at a control. */
export interface GuideAction {
  /** When the step begins. */
  exeUI?(info: GuideInfo, finish: Finish): void;
  /** What it hears from then on. */
  listens?(info: GuideInfo, finish: Finish): EventHandlers;
  /** Its goal is there already. */
  isReached?(info: GuideInfo): boolean;
  /** The step ends with its goal, and not with taps. */
  readonly endsStep?: true;
}

const openWay = ({ fnId = 0 }: GuideInfo): void => void GetWayMgr.it.pushMediatorOfId(fnId);
const openView = ({ mediatorName }: GuideInfo): void => {
  if (mediatorName) ViewMgr.it.push<any>(mediatorName);
};
const hasWorkers = ({ refId = 0, triggerCount = 0 }: GuideInfo): boolean =>
  (BuildingProxy.re.getIndustryInfoVO(refId)?.workerNum ?? 0) >= triggerCount;

/** By the names that the steps in the tables have for them. */
const guideActions: Readonly<Record<(typeof actionNames)[number], GuideAction>> = {
  /** The film. Hosts of mini-games want the game to open at once, and where the line lost the film, the city opens too. */
  GuideExeAnimationBO: {
    endsStep: true,
    listens: (_info, finish) => ({ [NotifyName.GUIDE_OPENING_VIEW2]: finish }),
    async exeUI(_info, finish) {
      const film = host.isMiniGame ? undefined : await loadView('OpeningView2');
      // She may have left the game meanwhile.
      if (GlobalData.isNew) return;
      ViewMgr.it.push(film ? 'OpeningView2' : 'MainCityView');
      if (!film) finish();
    },
  },
  /** A scene of the story, when its turn comes. */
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
  /** The street or the city moves until the house is in sight. */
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

export const actionOf = ({ external = '' }: GuideInfo): GuideAction | undefined =>
  (guideActions as Readonly<Record<string, GuideAction>>)[external];
