import { getConstantRefValue } from '#data/ref/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { type Span, spanOf } from './NoctivagantRules';

/** Opening hours of today's patrol. */
export const tonight = (): Span => spanOf(getConstantRefValue('GuildNoctivagantTime'), TimerUtils.getNowZeroPoint());
