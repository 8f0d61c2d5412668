export const sampleViewArguments = {
  PrivilegeMain: () => 2,
  'PrivilegeMain:one': () => 6,
};
