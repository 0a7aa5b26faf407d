import { OperationKeys } from '../../social/api/OperationKeys';
import type { DateSettings } from '../../social/dates/dateSettings';
import { datesApi } from '../../social/dates/datesApi';

const OPERATION = 'dates.settings';

export type SettingsBody = DateSettings & { expected_version: number };

export type OnSettingsApplied = (settings: DateSettings, version: number) => void;

/** Saves the date settings. The same body goes with the same key until it is saved or forgotten. */
export function createSettingsWriter(onApplied: OnSettingsApplied) {
  const keys = new OperationKeys();
  const forget = () => keys.succeeded(OPERATION);
  return {
    forget,
    async write(body: SettingsBody): Promise<void> {
      const { version } = await datesApi.saveSettings(body, keys.get(OPERATION, body));
      forget();
      onApplied({ filters: body.filters, sort: body.sort }, version);
    },
  };
}
