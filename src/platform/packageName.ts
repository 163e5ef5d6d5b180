/** By which the operator's services know the app. */
export const PACKAGE_NAME = 'bw.corvane.yondo';
