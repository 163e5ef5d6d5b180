export const INSPECTOR = '/dev-tools/network';
