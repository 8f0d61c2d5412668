export const sampleViewArguments = { SoulmateDressTetryonDialog: () => [2, 400201] };
