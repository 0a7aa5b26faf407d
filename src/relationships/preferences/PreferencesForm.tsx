/*
 * Edits the discovery preferences: an age range, genders, countries and goals. The form keeps only
 * the fields the user has changed and lays them over a draft made from the stored record, so a
 * newer record shows through wherever nothing was touched. Saving sends the whole draft with the
 * record's version. Once a save succeeds, or the stored record turns out to match what was sent,
 * the sent values are taken out of the changes.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { plainSigns } from '../../core/i18n/typedSigns';
import { validPartnerAges } from '../../discovery/partnerFilter/ages';
import { DiscardDialog } from '../../profile/form/DiscardDialog';
import type {
  DiscoveryPreferences,
  SocialPreferencesRecord,
} from '../../social/api/discoveryRecords';
import { socialApi } from '../../social/api/socialApi';
import { Button } from '../../social/kit/Button';
import { Toggle } from '../../social/kit/choices';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Field } from '../../social/kit/Field';
import { Card, Row } from '../../social/kit/layout';
import { genders, goals, type SocialOption } from '../../social/kit/options';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { useFoundApplied } from '../../social/queries/useFoundApplied';
import { useSocialOperation } from '../../social/queries/useSocialOperation';
import {
  type ChoiceList,
  changedSince,
  countryOptions,
  draftOf,
  isCountryCode,
  isStored,
  NO_LIMITS,
  type PreferencesDraft,
  preferencesOf,
  toggled,
} from './preferencesDraft';

/** Shows what is stored under what is changed: that stays, whatever is stored meanwhile. */
export function PreferencesForm({
  preferences,
}: {
  readonly preferences: SocialPreferencesRecord;
}) {
  const t = useSocialText();
  // Holds changed fields, not a full copy. An empty object means that the form shows exactly what
  // is stored.
  const [changed, setChanged] = useState<Partial<PreferencesDraft>>({});
  // The order of the spreads matters: changes win over stored values. If just the upper age was
  // edited, a new record still updates the lower age on screen.
  const draft = { ...draftOf(preferences), ...changed };
  // Kept outside the draft: a code that is typed but not added is neither saved nor counted as a
  // change by the discard dialog.
  const [typedCountry, setTypedCountry] = useState('');
  // Normalised once here, so the check on the button and the value that is added are the same
  // text; "jp" is tested and stored as "JP".
  const otherCountry = plainSigns(typedCountry).toUpperCase();
  const save = useSocialOperation(
    'preferences',
    ({ values, version }: { values: DiscoveryPreferences; version: number }, key) =>
      socialApi.savePreferences(values, version, key),
  );
  // Merges into the latest state rather than the rendered one, so two changes made before the next
  // render both survive.
  const change = (part: Partial<PreferencesDraft>) => setChanged((now) => ({ ...now, ...part }));
  // Works from the values that were sent instead of clearing everything, because a field may have
  // been edited again while the save was running.
  const forget = (sent: DiscoveryPreferences) => setChanged((now) => changedSince(sent, now));

  const sent = save.variables?.values;
  // Before the first save there is nothing sent, and the form must not count as applied even
  // though it matches the record.
  const isApplied = sent !== undefined && isStored(sent, preferences);
  // Covers a save whose values are found in the stored record; it then forgets the same values
  // that onSuccess would.
  useFoundApplied(save, isApplied, () => sent && forget(sent));

  function store(): void {
    // Captured once, so the values sent and the values forgotten on success are the same even if
    // the draft moves on meanwhile.
    const values = preferencesOf(draft);
    const input = { values, version: preferences.version };
    save.mutate(input, { onSuccess: () => forget(values) });
  }

  function addCountry(): void {
    // The set drops a duplicate: adding LA when LA is already chosen leaves the list as it was.
    // The new code then shows up as a selected toggle, since the country options are built from
    // the draft's list.
    change({ countries: [...new Set([...draft.countries, otherCountry])] });
    setTypedCountry('');
  }

  // Builds the toggles for any of the three lists. A press writes the whole new list under its
  // name, so from then on that list counts as changed and covers the stored one.
  const choices = (list: ChoiceList, title: string, options: readonly SocialOption[]) => (
    <View role="group" aria-label={title} style={styles.choices}>
      <Text medium>{title}</Text>
      <Row>
        {options.map(({ value, label }) => (
          <Toggle
            key={value}
            label={label}
            selected={draft[list].includes(value)}
            onPress={() => change({ [list]: toggled(draft[list], value) })}
          />
        ))}
      </Row>
    </View>
  );

  // Saving is blocked while the ages are invalid. The discard dialog compares the whole draft with
  // the record, so a change that the user has put back by hand no longer counts as one.
  return (
    <>
      <Card>
        <Text variant="bodySmall" colorVariant="secondary">
          {t(
            '这些条件只用于双向发现匹配，不改变公开社区动态的可见范围。空选项表示不限。',
            'ເງື່ອນໄຂນີ້ໃຊ້ໃນການຄົ້ນພົບທັງສອງຝ່າຍ, ບໍ່ປ່ຽນການເບິ່ງໂພສສາທາລະນະ. ບໍ່ເລືອກໝາຍເຖິງບໍ່ຈຳກັດ.',
          )}
        </Text>
        <Field
          label={t('最低年龄（18–100）', 'ອາຍຸຕ່ຳສຸດ (18–100)')}
          keyboardType="number-pad"
          value={draft.lower}
          onChangeText={(lower) => change({ lower })}
        />
        <Field
          label={t('最高年龄（18–100）', 'ອາຍຸສູງສຸດ (18–100)')}
          keyboardType="number-pad"
          value={draft.upper}
          onChangeText={(upper) => change({ upper })}
        />
        {choices('genders', t('性别', 'ເພດ'), genders(t))}
        {choices('countries', t('国家', 'ປະເທດ'), countryOptions(draft.countries, t))}
        <Field
          label={t('其他国家代码', 'ລະຫັດປະເທດອື່ນ')}
          autoCapitalize="characters"
          autoCorrect={false}
          value={typedCountry}
          onChangeText={setTypedCountry}
        />
        <Button
          variant="secondary"
          title={t('添加国家', 'ເພີ່ມປະເທດ')}
          disabled={!isCountryCode(otherCountry)}
          onPress={addCountry}
        />
        {choices('goals', t('交友目标', 'ເປົ້າໝາຍ'), goals(t))}
        <Button variant="ghost" title={t('恢复不限', 'ບໍ່ຈຳກັດ')} onPress={() => change(NO_LIMITS)} />
      </Card>
      <ErrorNotice operation error={save.error} />
      <Button
        title={t('保存偏好', 'ບັນທຶກ')}
        disabled={!validPartnerAges(draft.lower, draft.upper)}
        loading={save.isPending}
        onPress={store}
      />
      <DiscardDialog
        changed={!isStored(preferencesOf(draft), preferences)}
        saving={save.isPending}
      />
    </>
  );
}

const styles = StyleSheet.create({ choices: { gap: 8, marginTop: 4 } });
