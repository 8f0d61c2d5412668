import { getConstantRefValue } from '#data/ref/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { parseTimeSpan, type TimeSpan } from './NoctivagantRules';

/** Opening hours of today's guild patrol, as timestamps. */
export const patrolHours = (): TimeSpan =>
  parseTimeSpan(getConstantRefValue('GuildNoctivagantTime'), TimerUtils.getNowZeroPoint());
