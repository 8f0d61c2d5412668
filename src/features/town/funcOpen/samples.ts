import { eOpenRefId } from '#framework/enums/eOpenRefId';

export const sampleViewArguments = { FuncOpenDialog: () => eOpenRefId.talent };
