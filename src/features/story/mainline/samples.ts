import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { MainlineLevelType } from '#framework/enums/mainline';
import { CmdItemVO, CmdOptEnum } from '#protocol/net';
import { MainLineAutoFightMgr } from './MainLineAutoFightMgr';
import { MainlineProxy } from './MainlineProxy';

const [MONEY_CARD, THREAD] = [200011, 200067];
const won = [MONEY_CARD, THREAD].map((itemRefId) => new CmdItemVO({ itemRefId, count: 3 }));
const nothing = (): void => {};

export const sampleViewArguments = {
  /** Completes the first level before the map view opens, because that level has no map. */
  async MainlineMapView(): Promise<void> {
    const { re } = MainlineProxy;
    if (re.getCurrentChapterRef()?.type === MainlineLevelType.Dialog) await re.requestMainDialogStage();
    await re.requestSceneInfo();
  },
  MainlineDispatchPersonView: () => [1033, nothing],
  MainlineDecisionView: () => [1022, nothing],
  MainlineDispatchResultView: () => [1033, true, won, nothing],
  'MainlineDispatchResultView:lost': () => [1033, false, [], nothing],
  MainlineDecisionResultView: () => [1022, CmdOptEnum.A, [0], nothing],
  MainlineForwardCostTipsView: () => [0, nothing],
  MainlineChapterEffect: () => 2,
  MainLineAutoFightAwardView(): void {
    const things = [eCURRENCY_INITIAL_TYPE.DOLLAR, MONEY_CARD, THREAD, 200068, 200118];
    MainLineAutoFightMgr.it.updateAwardList(things.map((id, i) => new ItemVO(id, 12 * (i + 1))));
  },
};
