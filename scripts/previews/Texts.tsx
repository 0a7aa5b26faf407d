/*
 * Checks text that is easy to get wrong: Lao marks standing alone, moments written as absolute and
 * relative time, and rows of which one is selected. The times are worked out from a list of ages
 * and one fixed present. Only the selected row changes on a press.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { formatDateTime } from '../../src/core/i18n/isoDateTime';
import { formatRelativeTime } from '../../src/core/i18n/relativeDate';
import {
  AppLayoutSection,
  AppPage,
  AppSelectionRow,
  AppStack,
  AppText,
  LaoText,
} from '../../src/ui';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { preview } from './preview';

const MINUTE = 60_000;
/**
 * Ages in milliseconds, from this moment to further back: 5 minutes, 3 hours, 50 hours and nearly
 * 14 days. The last is negative and so lies two hours ahead. They double as list keys and must
 * differ.
 */
const AGES = [0, 5 * MINUTE, 180 * MINUTE, 3000 * MINUTE, 20_000 * MINUTE, -120 * MINUTE];

export function Texts() {
  const { text, isLao } = useMemberLanguage();
  // The initializer runs once on mount, so later renders keep the same present. Otherwise
  // selecting a row would shift the moments shown above.
  const [now] = useState(() => new Date());
  // An index into the goals, not a title, so the selection survives a change of language.
  const [goal, setGoal] = useState(0);
  // Pairs of title and supporting text. The const assertion makes them tuples, which lets the map
  // below take them apart by position.
  const goals = [
    [text('每天 5 分钟', 'ມື້ລະ 5 ນາທີ'), text('轻松开始', 'ເລີ່ມແບບສະບາຍໆ')],
    [text('每天 15 分钟', 'ມື້ລະ 15 ນາທີ'), text('三个月能聊天', 'ສາມເດືອນລົມກັນໄດ້')],
  ] as const;

  return (
    <AppPage title={text('文字与选择', 'ຂໍ້ຄວາມ ແລະ ການເລືອກ')} isLao={isLao}>
      <AppStack gap={24}>
        <AppLayoutSection title={text('单独的老挝语符号', 'ເຄື່ອງໝາຍລາວຢູ່ໂດດ')} isLao={isLao}>
          <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 16 }}>
            {['ັ', 'ິ', 'ຸ', '່', '້', 'ໍ', 'ນ້ຳ'].map((mark) => (
              <LaoText key={mark} variant="h1">
                {mark}
              </LaoText>
            ))}
          </View>
        </AppLayoutSection>
        <AppLayoutSection title={text('相对时间', 'ເວລາທຽບກັບປັດຈຸບັນ')} isLao={isLao}>
          {AGES.map((age) => {
            // Subtracting a negative age adds it: -120 minutes gives a moment two hours after now.
            const moment = new Date(now.getTime() - age);
            return (
              <AppText key={age}>
                {`${formatDateTime(moment)} · ${formatRelativeTime(moment, now)}`}
              </AppText>
            );
          })}
        </AppLayoutSection>
        <AppLayoutSection title={text('单选行', 'ແຖວເລືອກໜຶ່ງ')} isLao={isLao}>
          {goals.map(([title, supportingText], index) => (
            <AppSelectionRow
              key={title}
              title={title}
              supportingText={supportingText}
              isLao={isLao}
              selected={index === goal}
              onPress={() => setGoal(index)}
            />
          ))}
          <AppSelectionRow
            disabled
            title={text('每天 1 小时', 'ມື້ລະ 1 ຊົ່ວໂມງ')}
            isLao={isLao}
            selected={false}
            onPress={() => {}}
          />
        </AppLayoutSection>
      </AppStack>
    </AppPage>
  );
}

export default preview(Texts);
