import { spawn, spawnSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { connect } from 'node:net';
import { tmpdir, userInfo } from 'node:os';
import { dirname, join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { selfSignedCertificate } from '../../sandbox/server/selfSignedCertificate';

/** What operators fill in, in the file that they are given. */
interface Own {
  port: number;
  /** In place of 80. */
  plainPort: number;
  /** Where it answers: "127.0.0.1:8080", or "unix:" and a path. */
  gateway: string;
  /** Where the app's files lie. */
  site: string;
}

/** Debian keeps it where only the administrator's shell looks. */
const env = { ...process.env, PATH: `${process.env.PATH}:/usr/sbin` };

export function hasNginx(): boolean {
  return spawnSync('nginx', ['-v'], { env }).status === 0;
}

/** Serves the app as `docs/nginx.conf` says. */
export async function startNginx({ port, plainPort, gateway, site }: Own) {
  const folder = mkdtempSync(join(tmpdir(), 'yondo-nginx-'));
  const { key, cert } = selfSignedCertificate();
  const own = {
    '443 ssl': `${port} ssl`,
    'listen 80;': `listen ${plainPort};`,
    '127.0.0.1:8080': gateway,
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
    /** All that is written about what customers do. */
    log: () => {
      const logs = readdirSync(folder).filter((name) => name.endsWith('.log'));
      return logs.map((name) => readFileSync(join(folder, name), 'utf8')).join('');
    },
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
    error_log others.log;
    events {}
    http {
      include ${dirname(installed)}/mime.types;
      access_log others.log;
      ${folders.join('\n')}
      include yondo.conf;
    }`;
}
