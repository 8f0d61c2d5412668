export const sampleArguments = { SoulmateDressTetryonDialog: () => [2, 400201] };
