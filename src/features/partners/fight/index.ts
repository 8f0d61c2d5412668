import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import type { Feature } from '#platform/Feature';
import { TalentFightUtil } from './TalentFightUtil';

/** Clears the cached attributes of a partner. */
class FightAttrChangeCmd implements Command {
  execute({ body }: Notification<number>): void {
    TalentFightUtil.forgetTalent(body);
  }
}

/** Calculation of the partners' attributes and power. The battles are in `battleFeature`. */
export const fightFeature: Feature = { commands: [[FightAttrChangeCmd, NotifyName.FightAttrChangeCmd]] };
