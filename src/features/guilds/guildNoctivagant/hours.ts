import { getConstantRefValue } from '#data/ref/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { type Span, spanOf } from './NoctivagantRules';

/** When the street is open today. */
export const tonight = (): Span => spanOf(getConstantRefValue('GuildNoctivagantTime'), TimerUtils.getNowZeroPoint());
