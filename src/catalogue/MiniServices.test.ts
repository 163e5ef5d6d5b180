/*
 * Checks how MiniServices.ofMenu picks, sorts and names the services of a menu.
 */
import { expect, it } from 'vitest';
import { AppConfig } from '../core/AppConfig';
import { MiniServices } from './MiniServices';

it('gives each menu its own services, lightest first, under the names that statistics have for them', () => {
  const services = new MiniServices(
    new AppConfig({ baseUrl: 'https://op.example', apiUrl: '/api', uid: { id: 'app' } }),
  );
  // B weighs 0 against 5 but is listed after A, so only sorting puts it first. TELCO_2 merely
  // begins with TELCO: tags must match whole.
  services.list.value = [
    { code: 'A', name: 'My Service', tag: 'TELCO;SIDE_MENU_SERVICES', weight: 5 },
    { code: 'B', name: 'B', tag: 'TELCO', weight: 0 },
    { code: 'C', name: 'C', tag: 'TELCO_2', weight: 0 },
  ];
  const keysOf = (menu: string) => services.ofMenu(menu).map(({ eventKey }) => eventKey);
  expect(keysOf('TELCO')).toEqual(['telco_b', 'telco_myservice']);
  expect(keysOf('SIDE_MENU_SERVICES')).toEqual(['SIDE_MENU_SERVICES_MYSERVICE']);
});
