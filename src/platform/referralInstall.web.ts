// A browser installs nothing, so there is no invitation unless somebody puts one here to try the
// panel out: {"code": 22 characters, "id": 64 hex digits}.
const KEY = 'quorvelin.install-source';

export async function fetchInstallSource(): Promise<void> {}

export function readInstallSource(): unknown {
  return JSON.parse(localStorage.getItem(KEY) ?? 'null');
}

export function dismissInstallSource(_id: string): boolean {
  localStorage.removeItem(KEY);
  return true;
}
