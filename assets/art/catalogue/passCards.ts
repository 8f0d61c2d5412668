import { passCard } from '../passCards';
import type { Rule } from './request';

/** Cards and privileges that are bought for a time. */
export const passCardRules: readonly Rule[] = [[/^icon\/passCard\//, ({ number }) => passCard(number)]];
