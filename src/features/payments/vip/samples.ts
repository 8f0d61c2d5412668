export const sampleArguments = { VipDialog: () => ['达到 10 级后开启', 3] };
