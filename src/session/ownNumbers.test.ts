/*
 * Checks that the signed-in number leads the list and appears once, whether or not the kept lines
 * name it.
 */
import { expect, it } from 'vitest';
import { container } from '../core/Container';
import { signedInStore } from '../testing/signedInStore';
import { ownNumbers } from './ownNumbers';
import { readUserProfile } from './UserProfile';
import { UserService } from './UserService';
import { userProfileToJson } from './userProfileToJson';

it.each([
  [[], ['71000001']],
  [['72000002'], ['71000001', '72000002']],
  [
    ['72000002', '71000001'],
    ['71000001', '72000002'],
  ],
])('with the lines %j kept on the phone, the customer’s own are %j', async (numbers, own) => {
  const userData = userProfileToJson(readUserProfile({ info: { numbers } }));
  const storeData = await signedInStore({ userData });
  // ownNumbers takes the service from the container at each call, so the binding has to come
  // before it.
  container.bind(UserService, () => new UserService(storeData));
  expect(ownNumbers()).toEqual(own);
});
