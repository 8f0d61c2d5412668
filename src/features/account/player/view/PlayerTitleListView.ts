import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { PlayerTitleListViewUI } from '#ui/player/PlayerTitleListView';
import { titleAttributeRows } from '../titleAttributes';

/** Lists all player titles, owned titles first, and the total bonuses of the active titles. */
export class PlayerTitleListView extends view(PlayerTitleListViewUI) {
  protected override listens(): EventHandlers {
    const { DesignationList, ActiveDesignation, ChangePlayerPersonality, ClickNewPlayerPersonality } = CmdCode;
    return onAny(
      [DesignationList, ActiveDesignation, ChangePlayerPersonality, ClickNewPlayerPersonality],
      this.updateUI,
    );
  }

  protected override onInitUI(): void {
    const { list } = this.ui;
    list.tapHandler = (title, cell) => pushView(cell, 'PlayerTitleDetailView', title);
    void PlayerProxy.re.requestDesignationList();
    void PlayerProxy.re.requestClickNewPlayerPersonality(CmdPlayerPersonalityType.designation);
  }

  protected override updateUI(): void {
    const { txtTitle, txtTime, listAttr, list } = this.ui;
    const worn = DesignationRefMgr.it.getDesignationRefById(GlobalData.player.titleId);
    txtTitle.text = worn?.name ?? Language.p631;
    txtTime.text = worn ? PlayerProxy.re.getTitleTimeLimitStr(worn.designationRefId) : Language.p631;
    listAttr.array = titleAttributeRows(PlayerProxy.re.getTitleTotalAttribution(), true);
    const all = DesignationRefMgr.it.getAllRef();
    const has = ({ designationRefId }: { designationRefId: number }): boolean =>
      PlayerProxy.re.hasDesignation(designationRefId);
    list.array = [...all.filter(has), ...all.filter((row) => !has(row))];
  }
}
