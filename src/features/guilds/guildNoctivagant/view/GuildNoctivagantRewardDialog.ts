import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { GuildNoctivagantRewardDialogUI } from '#ui/guildNoctivagant/GuildNoctivagantRewardDialog';
import { GuildNoctivagantProxy } from '../GuildNoctivagantProxy';
import { GuildNoctivagantRefMgr } from '../GuildNoctivagantRefs';
import { eNoctivagantReward } from '../NoctivagantRules';

const { grade, members } = eNoctivagantReward;

/** Lists the rewards of the guild patrol: by the grade of the player's outfit, and by the number of participants. */
export class GuildNoctivagantRewardDialog extends view(GuildNoctivagantRewardDialogUI) {
  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = GuildNoctivagantProxy;
    const [grades, crowds] = ui.tab.labels.split(',');
    const pages = [
      { name: grades, type: grade, tip: Language.kk32, value: `${re.getMyScore()}` },
      { name: crowds, type: members, tip: Language.kk31, value: `${re.getJoinCount()}/${re.getJoinMaxCount()}` },
    ];
    bindTabs(ui.tab, pages, {
      label: ({ name = '' }) => name,
      select({ type, tip, value }) {
        ui.lbTip.text = tip;
        ui.lbVallue.text = value;
        ui.list.array = [...GuildNoctivagantRefMgr.it.getRewardRefsWithType(type)];
        ui.list.scrollTo(0);
      },
    });
  }
}
