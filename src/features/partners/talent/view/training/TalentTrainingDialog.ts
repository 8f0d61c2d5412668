import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { AppFacade } from '#framework/facade/AppFacade';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { TalentTrainingDialogUI } from '#ui/talent/training/TalentTrainingDialog';
import { checkTraining } from '../../badges';
import { RPTalentPath } from '../../RPTalentPath';
import { TalentProxy } from '../../TalentProxy';
import { TRAINABLE_ATTRIBUTES } from '../../TalentRules';
import { PartnerPage } from '../PartnerPage';
import { TRAINING_OPENER } from './TalentItemBaseUse';
import type { TalentTrainingProItem1 } from './TalentTrainingProItem1';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.postCloseTalentTrainingDialog]: undefined;
  }
}

/** Trainable attributes in the order of the dialog's list. */
const ATTRIBUTES = [...TRAINABLE_ATTRIBUTES].sort(([a], [b]) => a - b);

/** Trains the five attributes of a partner with the player's training items. */
export class TalentTrainingDialog extends view(TalentTrainingDialogUI, eOpenRefId.talent, PartnerPage) {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.TalentTrainingUpdateBc]: this.refresh,
      [CmdCode.ItemBc]: () => {
        this.ui.viewTraing.refresh();
        this.ui.btnOnce.gray = !this.canTrainAny();
        this.showItems();
      },
      [NotifyName.CLOSE_TARGET]: (name) => {
        if (name === TRAINING_OPENER) this.destroy();
      },
    };
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { ui } = this;
    ui.viewTraing.selectEnable = true;
    ui.viewTraing.selectHandler = () => this.showItems();
    ui.viewTraing.renderHandler = (cell: TalentTrainingProItem1, index: number) => {
      const [type, column] = ATTRIBUTES[index]!;
      const { talent } = this;
      cell.setData(this.id, type, talent.getValueOfAttr(type), talent.getTrainingRef()[column]);
      RPMgr.setIcon(this.canTrain(index), cell, ERPIconType.Default);
    };
    ui.btnOnce.clickHandler = () => {
      if (ui.btnOnce.gray) gameHooks.showTips(Language.y125);
      else void submit(ui.btnOnce, () => TalentProxy.re.sendTalentOnceTraining(this.id));
    };
    this.setGuideUI(CGuideUid.uid144, ui.btnOnce);
  }

  protected override onClose(): void {
    AppFacade.it.tell(NotifyName.postCloseTalentTrainingDialog);
  }

  protected override turned(): void {
    const path = RPTalentPath.talentOnBattleTrainingPath(this.id);
    RPMgr.setNode(this.ui.btnOnce, RPPathMgr.p2(path, RPPathMgr.ComBtn));
    this.isGuideReady = true;
  }

  private canTrain(index: number): boolean {
    const [type, column] = ATTRIBUTES[index]!;
    return checkTraining(this.id, type, this.talent.getTrainingRef()[column]);
  }

  private canTrainAny(): boolean {
    return ATTRIBUTES.some((_, index) => this.canTrain(index));
  }

  protected override refresh(): void {
    super.refresh();
    const { viewTraing, btnOnce } = this.ui;
    viewTraing.array = ATTRIBUTES;
    const now = viewTraing.selectedIndex;
    const next = [now, ...ATTRIBUTES.keys()].find((index) => index >= 0 && this.canTrain(index));
    btnOnce.gray = next === undefined;
    viewTraing.selectedIndex = next ?? Math.max(0, now);
    this.showItems();
  }

  private showItems(): void {
    const [type] = ATTRIBUTES[this.ui.viewTraing.selectedIndex] ?? [0];
    const items = [...(TalentProxy.re.trainingVector.get(type) ?? [])].sort((a, b) => a - b);
    this.ui.listItem.array = items.map((item) => [this.id, item, type]);
  }
}
