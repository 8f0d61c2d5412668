import { FriendUtil } from '#features/people/friend/FriendUtil';
import { Hour } from '#framework/constants';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { type RowButton, showRowButton } from '#kit/cell/PersonRow';
import { ProjectRowUI } from '#ui/investment/item/ProjectRow';
import type { InvestmentBaseInfoVO, InvestmentWorldInfoVO } from '../../InvestmentInfoVO';
import { showProjectInfo } from '../face';
import { relationTo } from './RelationTag';

/** Data of a row that shows a project in a dialog. */
export interface ProjectRowData {
  readonly project: InvestmentBaseInfoVO;
  /** Owner of the project. Missing for the player's own projects. */
  readonly owner?: InvestmentWorldInfoVO;
  /**
   * Time until which an invitation to a joint market listing can be answered. `lapsed` is called when the invitation
   * expires.
   */
  readonly until?: number;
  lapsed?(): void;
  /** The first button is for the main action. */
  readonly buttons?: readonly [RowButton?, RowButton?];
}

/** Formats the time left to answer an invitation, such as "还会等12:30"; empty if the invitation has expired. */
export function formatWaitingTime(left: number): string {
  const time = TimerUtils.leftTime(left, left > Hour ? undefined : 'mm:ss');
  return left > 0 ? StringUtil.format(Language.investment.answersWithin, time) : '';
}

export class ProjectRow extends ProjectRowUI {
  set dataSource(line: ProjectRowData) {
    this.show(line);
  }

  show({ project, owner, until = 0, lapsed, buttons = [] }: ProjectRowData): void {
    const { labName, relation, lblTime, btnFirst, btnSecond } = this;
    showProjectInfo(this, project);
    labName.text = owner?.nickname ?? '';
    labName.clickHandler = () => owner && owner.robotRefId === 0 && FriendUtil.showPlayerDetailView(owner.playerId);
    relation.show(owner && relationTo(owner));
    const show = (left: number): void => {
      lblTime.text = formatWaitingTime(left);
    };
    countdown(lblTime, until, show, until > TimerUtils.serverTime ? lapsed : undefined);
    showRowButton(btnFirst, buttons[0]);
    showRowButton(btnSecond, buttons[1]);
  }
}
