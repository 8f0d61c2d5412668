import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const sampleArguments = {
  RechargeCardView: () => ({ data: eOpenRefId.privilegeWeeklyCard }),
  'RechargeCardView:lifelong': () => ({ data: eOpenRefId.LifelongPrivilege }),
  'RechargeCardView:week': () => ({ data: eOpenRefId.WeeklyCard }),
};
