import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { CmdGuildFeastStatus } from '#protocol/net';
import { GuildFeastTabUI } from '#ui/guildFeast/GuildFeastTab';
import type { FeastStage } from '../FeastRules';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.GuildFeastSelectTab]: CmdGuildFeastStatus;
  }
}

const AHEAD = ['ui/guildFeast/btn_hzy_03.png', '#91515c'] as const;
const CHOSEN = ['ui/guildFeast/btn_hzy_02sel.png', '#8f4930'] as const;
const BEHIND = ['ui/guildFeast/btn_hzy_01.png', '#806166'] as const;

/** Weekday on which a stage takes place, 0 = Sunday. Donations last several days, so they have no entry. */
const WEEKDAYS: Readonly<Record<number, number>> = {
  [CmdGuildFeastStatus.Guild_Feast_Apply]: 1,
  [CmdGuildFeastStatus.Guild_Feast_Vote]: 2,
  [CmdGuildFeastStatus.Guild_Feast_Open]: 0,
};

/** Tab of one of the feast's four stages. Players can select any of them at any time. */
export class GuildFeastTab extends GuildFeastTabUI {
  /** Stage whose tab is selected. Set this before `dataSource`, which draws the tab. */
  selected = CmdGuildFeastStatus.Guild_Feast_Apply;
  private row: FeastStage | null = null;

  constructor() {
    super();
    this.on(
      'click',
      this,
      () => this.row && AppFacade.it.sendNotification(NotifyName.GuildFeastSelectTab, this.row.refId),
    );
  }

  get dataSource(): FeastStage | null {
    return this.row;
  }

  set dataSource(row: FeastStage) {
    this.row = row;
    const day = WEEKDAYS[row.refId];
    this.lblStageName.text = row.name;
    this.lblWeek.text = day === undefined ? '' : Language.TimeI18n.weekdays[day]!;
    this.boxWeek.visible = day === undefined;
    const [skin, colour] = row.refId > this.selected ? AHEAD : row.refId < this.selected ? BEHIND : CHOSEN;
    this.imgBg.skin = skin;
    for (const label of [this.lblStageName, this.lblWeek, this.lblWeek1, this.lblWeek2]) label.color = colour;
  }
}
