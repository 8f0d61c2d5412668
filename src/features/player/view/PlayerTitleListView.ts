import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';
import type { PointerEvent } from '#engine/Stage';
import { Language } from '#framework/Language';
import { BaseMediator, type Listens } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { PlayerTitleListViewUI } from '#ui/player/PlayerTitleListView';
import { attributeRows } from '../titleAttributes';
import { PlayerTitleDetailView } from './PlayerTitleDetailView';

const SHOWN_AFTER = [
  CmdCode.DesignationList,
  CmdCode.ActiveDesignation,
  CmdCode.ChangePlayerPersonality,
  CmdCode.ClickNewPlayerPersonality,
];

/** The player's titles, and those that she may still earn. */
export class PlayerTitleListView extends BaseMediator<PlayerTitleListViewUI> {
  static override readonly NAME: string = 'PlayerTitleListView';

  override init(): void {
    this.toDialog();
    this.setViewComponent(new PlayerTitleListViewUI());
  }

  protected override listens(): Listens {
    return Object.fromEntries(SHOWN_AFTER.map((code) => [code, this.updateUI]));
  }

  protected override onInitUI(): void {
    const { list } = this.ui;
    list.mouseHandler = ({ type }: PointerEvent, index: number) => {
      if (type === 'click') ViewMgr.it.push(PlayerTitleDetailView, list.array[index]);
    };
    this.updateUI();
    void PlayerProxy.re.requestDesignationList();
    void PlayerProxy.re.requestClickNewPlayerPersonality(CmdPlayerPersonalityType.designation);
  }

  private updateUI(): void {
    const { txtTitle, txtTime, listAttr, list } = this.ui;
    const worn = DesignationRefMgr.it.getDesignationRefById(GlobalData.player.titleId);
    txtTitle.text = worn?.name ?? Language.p631;
    txtTime.text = worn ? PlayerProxy.re.getTitleTimeLimitStr(worn.designationRefId) : Language.p631;
    listAttr.array = attributeRows(PlayerProxy.re.getTitleTotalAttribution(), true);
    const all = DesignationRefMgr.it.getAllRef();
    const has = ({ designationRefId }: { designationRefId: number }): boolean =>
      PlayerProxy.re.hasDesignation(designationRefId);
    list.array = [...all.filter(has), ...all.filter((row) => !has(row))];
  }
}
