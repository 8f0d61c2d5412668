import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { DressMainViewUI } from '#ui/dress/DressMainView';
import { driver } from './headless';

/** Item IDs of the lantern suit, whose score is high enough for the story's first contest. */
export const FIRST_CONTEST_CLOTHES = [501101, 502101, 506101, 508101, 511101];

/** Actions that continue the story by one step, by the name of the view on top. */
export const storySteps: Readonly<Record<string, () => Promise<unknown>>> = {
  MainlineChapterView: () => driver.tap(`listLevel/${MainlineProxy.re.getCurrentLevelId() - 1}`),
  NewPlotDialog: () => driver.tap('btnBack'),
  async MainlineMapView() {
    const { boxBoss, btnGo, btnForward } = ViewMgr.it.getMediator('MainlineMapView')!.ui;
    const button = boxBoss.visible ? btnGo : btnForward;
    // The button is disabled while the character walks or a dialogue is open.
    if (!button.disabled) await driver.tap(button.$varName!);
    // Wait for the character's walk to the next crossing and for the dialogue there.
    await driver.advance(12_000);
  },
  MainlineDecisionView: () => driver.tap('itemA'),
  async MainlineDispatchPersonView() {
    await driver.tap('boxTalent');
    await driver.sees('TalentAppointmentDispatchDialog');
    await driver.tap('listTalent/0');
    await driver.sees('MainlineDispatchPersonView');
    await driver.tap('btnOK');
  },
  async DressMainView() {
    const room = ViewMgr.it.getMediator('DressMainView')!.view as DressMainViewUI;
    for (const piece of FIRST_CONTEST_CLOTHES) room.viewClothes.selected([piece]);
    await driver.tap('btnSave');
    await driver.sees('DressResultView');
    await driver.advance(15_000);
    await driver.tap('btnNext');
  },
  FightView: () => driver.advance(10_000),
};
