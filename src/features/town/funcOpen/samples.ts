import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const sampleArguments = { FuncOpenDialog: () => eOpenRefId.talent };
