export const sampleArguments = {
  PrivilegeMain: () => 2,
  'PrivilegeMain:one': () => 6,
};
