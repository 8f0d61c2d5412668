import { ItemVO } from '#data/item/ItemVO';
import { getConstantRefNumber } from '#data/ref/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SuperFactoryState } from '#protocol/net';
import { SuperFactoryProductionSubItemUI } from '#ui/superFactory/item/SuperFactoryProductionSubItem';
import type { SuperFactoryInfoVO } from '../../SuperFactoryInfoVO';
import { SuperFactoryProxy } from '../../SuperFactoryProxy';
import type { SuperFactoryRef } from '../../SuperFactoryRefs';
import { outputAfterRaids } from '../../SuperFactoryRules';
import { SuperFactoryUtil } from '../../SuperFactoryUtil';

type Part = 'boxTime' | 'btnReceive' | 'imgLock' | 'labLock' | 'boxFree' | 'boxEstimate' | 'boxPlunder' | 'boxReal';

const PARTS: readonly Part[] = [
  'boxTime',
  'btnReceive',
  'imgLock',
  'labLock',
  'boxFree',
  'boxEstimate',
  'boxPlunder',
  'boxReal',
];

/** Card of a factory with its production. Buttons start a production, end it early, or collect the goods. */
export class SuperFactoryProductionSubItem extends SuperFactoryProductionSubItemUI {
  private row: SuperFactoryRef | null = null;

  constructor() {
    super();
    const { btnProduction, btnReceive, btnTimeEnd, btnJournal } = this;
    btnProduction.clickHandler = () => pushView(btnProduction, 'SuperFactoryProductionDialog', [this.record!]);
    btnTimeEnd.clickHandler = () => pushView(btnTimeEnd, 'SuperFactoryAlertDialog', [this.record!]);
    btnJournal.clickHandler = () => pushView(btnJournal, 'SuperFactoryPlunderInfoDialog', [this.record!]);
    btnReceive.clickHandler = () => {
      void submit(btnReceive, () => SuperFactoryProxy.re.sendSuperFactoryComplete(this.row!.refId, false));
    };
    this.on('click', this, () => {
      if (this.imgLock.visible) gameHooks.showTips(this.row!.desc);
    });
    AppFacade.it.listen(this, { [CmdCode.SystemPrivilegeBuyBc]: () => this.row && this.setData(this.row) });
  }

  private get record(): SuperFactoryInfoVO | undefined {
    return SuperFactoryProxy.re.getSuperFactoryInfoVO(this.row!.refId);
  }

  setData(row: SuperFactoryRef): void {
    this.row = row;
    const { record } = this;
    this.labName.text = [Language.p733, Language.p734, Language.p735][row.refId - 1] ?? row.name;
    this.imgFactory.skin = PathUtil.getFactory(row.itemBg);
    this.labLock.text = row.desc;
    this.btnJournal.visible = (record?.plunderedCount ?? 0) > 0;
    // Stop the countdown of the factory that the card showed before.
    stopCountdown(this.labTime);
    if (!record || !SuperFactoryUtil.isOpen(row)) this.showParts('imgLock', 'labLock');
    else if (record.state === SuperFactoryState.free) this.showParts('boxFree');
    else this.showOutput(record);
  }

  private showParts(...shown: readonly Part[]): void {
    for (const part of PARTS) this[part].visible = shown.includes(part);
  }

  private showOutput({ rewardRef, productId, plunderedCount, lastTime, state }: SuperFactoryInfoVO): void {
    const resources = rewardRef?.resources ?? 0;
    const icon = new ItemVO(productId).getItemIcon();
    const limit = SuperFactoryUtil.plunderLimit;
    this.imgEstimate.skin = this.imgReal.skin = icon;
    this.labEstimate.text = MathUtil.brief(resources);
    this.labReal.text = `${outputAfterRaids(resources, plunderedCount, getConstantRefNumber('plunderLossExt'))}`;
    this.labPlunder.text = `${Math.max(0, limit - plunderedCount)}/${limit}`;
    const showReady = (): void => this.showParts('btnReceive', 'boxEstimate', 'boxPlunder', 'boxReal');
    if (state !== SuperFactoryState.producing) {
      showReady();
      return;
    }
    this.showParts('boxEstimate', 'boxPlunder', 'boxTime');
    const show = (left: number): void => {
      this.labTime.text = TimerUtils.leftTime(left, 'hh:mm:ss');
    };
    countdown(this.labTime, lastTime, show, showReady);
  }
}
