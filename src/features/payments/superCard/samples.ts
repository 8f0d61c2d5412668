import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const sampleViewArguments = {
  RechargeCardView: () => ({ data: eOpenRefId.privilegeWeeklyCard }),
  'RechargeCardView:lifelong': () => ({ data: eOpenRefId.LifelongPrivilege }),
  'RechargeCardView:week': () => ({ data: eOpenRefId.WeeklyCard }),
};
