import { SessionGuard } from '../guards/SessionGuard';
import { authModule } from './authModule';
import { homeModule } from './homeModule';
import { mount } from './rows';

/** Enough for newcomers. The addresses of all other pages come with home. */
export const firstPages = {
  home: mount('/home', homeModule, [new SessionGuard()]),
  auth: mount('/', authModule),
};
