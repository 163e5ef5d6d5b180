import { spawn, spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { connect } from 'node:net';
import { tmpdir, userInfo } from 'node:os';
import { dirname, join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { selfSignedCertificate } from '../../sandbox/server/selfSignedCertificate';

/** What operators fill in, in the file that they are given. */
interface Own {
  port: number;
  gatewayPort: number;
  /** Where the app's files lie. */
  site: string;
}

/** Debian keeps it where only the administrator's shell looks. */
const env = { ...process.env, PATH: `${process.env.PATH}:/usr/sbin` };

export function hasNginx(): boolean {
  return spawnSync('nginx', ['-v'], { env }).status === 0;
}

/** Serves the app as `docs/nginx.conf` says. */
export async function startNginx({ port, gatewayPort, site }: Own) {
  const folder = mkdtempSync(join(tmpdir(), 'yondo-nginx-'));
  const { key, cert } = selfSignedCertificate();
  const own = {
    '443 ssl': `${port} ssl`,
    '127.0.0.1:8080': `127.0.0.1:${gatewayPort}`,
    '/srv/yondo': site,
    '/etc/ssl/yondo.pem': 'yondo.pem',
    '/etc/ssl/yondo.key': 'yondo.key',
    '/var/log/nginx/': '',
  };
  const files = {
    'yondo.pem': cert,
    'yondo.key': key,
    'yondo.conf': Object.entries(own).reduce(fillIn, readFileSync('docs/nginx.conf', 'utf8')),
    'main.conf': mainFile(),
  };
  for (const [name, content] of Object.entries(files)) writeFileSync(join(folder, name), content);

  const nginx = spawn('nginx', ['-p', folder, '-c', 'main.conf', '-e', 'stderr', '-g', 'daemon off;'], {
    env,
    stdio: ['ignore', 'inherit', 'inherit'],
  });
  while (!(await answers(port))) {
    if (nginx.exitCode !== null) throw new Error('nginx does not take docs/nginx.conf');
    await setTimeout(50);
  }
  return {
    log: () => readFileSync(join(folder, 'yondo.log'), 'utf8'),
    close: () => nginx.kill(),
  };
}

/** Whether somebody listens there already. */
function answers(port: number): Promise<boolean> {
  return new Promise((resolve) => {
    const line = connect(port, '127.0.0.1', () => resolve(true)).on('error', () => resolve(false));
    line.once('connect', () => line.destroy());
  });
}

function fillIn(file: string, [given, own]: [string, string]): string {
  if (!file.includes(given)) throw new Error(`docs/nginx.conf has no "${given}" any more`);
  return file.replaceAll(given, own);
}

/** As every nginx has one; this needs no administrator. */
function mainFile(): string {
  const [, installed = ''] =
    /--conf-path=(\S+)/.exec(String(spawnSync('nginx', ['-V'], { env }).stderr)) ?? [];
  const folders = ['client_body', 'proxy', 'fastcgi', 'uwsgi', 'scgi'].map(
    (name) => `${name}_temp_path ${name};`,
  );
  return `
    user ${userInfo().username};
    pid nginx.pid;
    events {}
    http {
      include ${dirname(installed)}/mime.types;
      ${folders.join('\n')}
      include yondo.conf;
    }`;
}
