import { expect, test } from 'vitest';
import { isSecretName, withoutSecrets } from './withoutSecrets';

test.each([
  ['pin newPin PIN_CODE pincode userPIN pin1 puk otpCode otp.code', true],
  ['accessToken eshopToken __access_token__ tokens codeSecret password Authorization', true],
  ['key apiKey apikey GMAP_API_KEY __app_key__ private_key signingKey', true],
  ['shipping spin opinion code merchantCode keyword monkey turkey_key_ring', false],
])('%s: secret is %s', (names, isSecret) => {
  for (const name of names.split(' ')) expect([name, isSecretName(name)]).toEqual([name, isSecret]);
});

test('what is open stays as it is around a secret', () => {
  const date = new Date(0);
  const value = { town: 'Maun', date, meters: [{ number: 12, pincode: '1234' }], profile: { apiKey: 'x' } };
  expect(withoutSecrets(value)).toEqual({ town: 'Maun', date, meters: [{ number: 12 }], profile: {} });
});
