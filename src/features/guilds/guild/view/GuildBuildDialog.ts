import { ItemUtils } from '#data/item/ItemUtils';
import { showGoalBoxes } from '#features/town/task/view/showGoalBoxes';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildBuildDialogUI } from '#ui/guild/GuildBuildDialog';
import { buildersToday, constructionBoxes, constructionOptions } from '../building';
import { GuildProxy } from '../GuildProxy';
import { CONSTRUCTION_MATERIALS } from './item/GuildBuildMoneyItem';

/** Guild construction: members work on the guild hall for guild experience, contribution and reward boxes. */
export class GuildBuildDialog extends view(GuildBuildDialogUI, eOpenRefId.guild) {
  protected override listens(): EventHandlers {
    const { GuildChangeBaseInfoBc, GuildConstructInfo, GuildConstruct, GuildConstructBoxReward, ItemBc, ItemUse } =
      CmdCode;
    return onAny(
      [GuildChangeBaseInfoBc, GuildConstructInfo, GuildConstruct, GuildConstructBoxReward, ItemBc, ItemUse],
      this.updateUI,
    );
  }

  protected override onInitUI(): void {
    const { lbHistory } = this.ui;
    lbHistory.clickHandler = () => pushView(lbHistory, 'GuildConstructHistoryDialog');
    void GuildProxy.re.sendGuildConstructInfoReqMsg();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { count, most } = buildersToday();
    const { exp, boxes } = constructionBoxes();
    ui.lbProgress.text = count;
    ui.lbTotal.text = `/${most}`;
    ui.listBuild.array = [...constructionOptions(), ...CONSTRUCTION_MATERIALS];
    showGoalBoxes(
      ui.barBox,
      exp,
      boxes.map(({ row, state }) => ({
        need: row.targetDailyGuildExp,
        state,
        rewards: ItemUtils.design2itemList(row.reward),
        condition: `${row.targetDailyGuildExp}${Language.p442}`,
        take: () => GuildProxy.re.sendGuildConstructBoxRewardReqMsg(row.refId),
      })),
    );
  }
}
