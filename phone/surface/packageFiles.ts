import { existsSync, readdirSync } from 'node:fs';
import { join, resolve } from 'node:path';

export const packagesFolder = resolve(__dirname, '../../node_modules');

const NOT_SHIPPED = /^(test|androidTest|build|node_modules|templates|__tests__)$/;

/** The files below a folder of an installed package whose names match. */
export function packageFiles(folder: string, name: RegExp): string[] {
  const path = join(packagesFolder, folder);
  if (!existsSync(path)) return [];
  return readdirSync(path, { withFileTypes: true }).flatMap((entry) => {
    const inner = `${folder}/${entry.name}`;
    if (entry.isDirectory()) return NOT_SHIPPED.test(entry.name) ? [] : packageFiles(inner, name);
    return name.test(entry.name) ? [inner] : [];
  });
}

/** The installed packages that bring native code for Android, scoped ones included. */
export function androidPackages(): string[] {
  const names = readdirSync(packagesFolder).flatMap((name) =>
    name.startsWith('@')
      ? readdirSync(join(packagesFolder, name)).map((inner) => `${name}/${inner}`)
      : [name],
  );
  return names.filter((name) => existsSync(join(packagesFolder, name, 'android')));
}
