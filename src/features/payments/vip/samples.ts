export const sampleViewArguments = { VipDialog: () => ['达到 10 级后开启', 3] };
