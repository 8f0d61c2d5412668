import { elistType } from '#framework/enums/investment';
import type { EventHandlers } from '#framework/facade/EventMap';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import type { TickBox } from '#kit/cell/TickBox';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdInvestmentQuickConfig } from '#protocol/net';
import { InvestmentAutoSettingUI } from '#ui/investment/InvestmentAutoSetting';
import { InvestmentProxy } from '../InvestmentProxy';
import { checkAutoInvestment } from '../means';
import { showProjectCardCount } from './cards';

const { Friend, guild, server } = elistType;
/** Groups of players for joint market listings, in the order of the dialog's checkboxes. */
const PLACES = [Friend, guild, server];

/** Settings for automatic investment, such as the minimum quality of projects to accept. */
export class InvestmentAutoSetting extends view(InvestmentAutoSettingUI) {
  /** Settings as edited in this dialog. They are saved when the automatic investment starts. */
  private wishes: CmdInvestmentQuickConfig | null = null;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.InvestmentQuickConfig]: this.show,
      [CmdCode.ItemBc]: () => showProjectCardCount(this.ui),
    };
  }

  protected override onInitUI(): void {
    const { btnStart } = this.ui;
    showProjectCardCount(this.ui);
    btnStart.clickHandler = () => submit(btnStart, () => this.start());
    void InvestmentProxy.re.sendInvestmentQuickConfig();
  }

  private show(): void {
    const { ui } = this;
    const saved = InvestmentProxy.re.getQuickConfig();
    if (!saved) return;
    const wishes = new CmdInvestmentQuickConfig(saved);
    this.wishes = wishes;
    ui.quality1.setQuality(wishes.autoChooseOrder);
    ui.quality2.setQuality(wishes.publishOrder);
    bindFlag(ui.check1, wishes, 'autoRefresh');
    this.bindPair();
    bindPlaces([ui.cooperate1, ui.cooperate2, ui.cooperate3], wishes, 'coopType');
    bindPlaces([ui.release1, ui.release2, ui.release3], wishes, 'publishType');
  }

  /** Binds the options for offered projects of too low quality: accept one anyway (`check2`) or stop (`check3`). */
  private bindPair(): void {
    const { check2, check3 } = this.ui;
    const wishes = this.wishes!;
    const choose = (notFit: boolean): void => {
      wishes.autoNotFit = notFit;
      for (const box of [check2, check3]) box.refresh();
    };
    check2.bind({ get: () => wishes.autoNotFit, set: () => choose(true) });
    check3.bind({ get: () => !wishes.autoNotFit, set: () => choose(false) });
  }

  private async start(): Promise<void> {
    const { ui, wishes } = this;
    if (!wishes) return;
    wishes.autoChooseOrder = ui.quality1.getQuality();
    wishes.publishOrder = ui.quality2.getQuality();
    await InvestmentProxy.re.sendInvestmentQuickConfigSave(wishes);
    if (ui.destroyed || !checkAutoInvestment(wishes)) return;
    ViewMgr.it.push('InvestmentAutoSettle');
    this.destroy();
  }
}

function bindFlag(box: TickBox, wishes: CmdInvestmentQuickConfig, key: 'autoRefresh'): void {
  box.bind({
    get: () => wishes[key],
    set: (isOn) => {
      wishes[key] = isOn;
    },
  });
}

function bindPlaces(boxes: readonly TickBox[], wishes: CmdInvestmentQuickConfig, key: 'coopType' | 'publishType') {
  for (const [i, box] of boxes.entries()) {
    const place = PLACES[i]!;
    box.bind({
      get: () => wishes[key].includes(place),
      set: (isOn) => {
        wishes[key] = PLACES.filter((one) => (one === place ? isOn : wishes[key].includes(one)));
      },
    });
  }
}
