/*
 * Lays out sample text fields, each editable one bound to its own local state, so typing in one
 * leaves the others alone. The disabled and read-only samples have a fixed value and no change
 * handler. AddressField keeps its text and its fault to itself and is the only sample that sets an
 * error.
 */
import { useState } from 'react';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppLayoutSection, AppStack, AppTextField } from '../../ui';
import { addressHint, isCompleteAddress, NOTE_LIMIT } from './submissionSchema';

const { spacing } = LAYOUT_TOKENS;

/** Text fields in each of their states, then the masked and the growing one. */
export function FieldGroups() {
  const { text } = useText();
  // Starts empty while the next one starts with text, so both conditions can be seen side by side.
  const [name, setName] = useState('');
  const [filled, setFilled] = useState('Quorvelin');
  const [long, setLong] = useState('');
  const [password, setPassword] = useState('');
  // Stores whatever the field reports. NOTE_LIMIT is handed to the field, and nothing is cut here.
  const [note, setNote] = useState('');
  return (
    <>
      <AppLayoutSection title={text('文本输入 · 56dp', 'ປ້ອນຂໍ້ຄວາມ · 56dp')}>
        <AppStack gap={spacing.content}>
          <AppTextField
            clearable
            label={text('名称', 'ຊື່')}
            helper={text('点击体验聚焦与浮动标签', 'ແຕະເພື່ອລອງປ້າຍກຳກັບ')}
            value={name}
            onChangeText={setName}
            testID="form-default"
          />
          <AppTextField
            clearable
            label={text('已有内容', 'ມີຂໍ້ມູນ')}
            value={filled}
            onChangeText={setFilled}
            testID="form-filled"
          />
          <AddressField />
          <AppTextField
            disabled
            label={text('暂不可编辑', 'ຍັງແກ້ໄຂບໍ່ໄດ້')}
            helper={text('Disabled：禁止操作', 'Disabled: ໃຊ້ບໍ່ໄດ້')}
            value="Quorvelin"
            testID="form-disabled"
          />
          <AppTextField
            readOnly
            label={text('只读内容', 'ຂໍ້ມູນອ່ານເທົ່ານັ້ນ')}
            helper={text('Read-only：可以复制', 'Read-only: ຄັດລອກໄດ້')}
            value="Quorvelin"
            testID="form-readonly"
          />
          <AppTextField
            labelPlacement="top"
            label={text('较长的字段名称使用固定上置标签', 'ປ້າຍກຳກັບຍາວຢູ່ດ້ານເທິງ')}
            value={long}
            onChangeText={setLong}
            testID="form-top-label"
          />
        </AppStack>
      </AppLayoutSection>

      <AppLayoutSection title={text('密码与多行输入', 'ລະຫັດຜ່ານ ແລະ ຫຼາຍແຖວ')}>
        <AppTextField
          secureTextEntry
          autoComplete="current-password"
          autoCapitalize="none"
          returnKeyType="done"
          label={text('密码', 'ລະຫັດຜ່ານ')}
          value={password}
          onChangeText={setPassword}
          testID="form-password"
        />
        <AppTextField
          multiline
          submitBehavior="newline"
          characterLimit={NOTE_LIMIT}
          label={text('多行备注（选填）', 'ບັນທຶກຫຼາຍແຖວ (ເລືອກໄດ້)')}
          helper={text('自动换行并随内容增长，回车继续换行', 'ຂຶ້ນແຖວໃໝ່ ແລະ ເພີ່ມຄວາມສູງຕາມຂໍ້ມູນ')}
          value={note}
          onChangeText={setNote}
          testID="form-textarea"
        />
      </AppLayoutSection>
    </>
  );
}

/** Faults an address when it is left, and forgives as soon as it is whole. */
function AddressField() {
  const { text } = useText();
  // Starts unfinished, with nothing after the @, which matches the fault being set from the start:
  // the error is there on the first render.
  const [address, setAddress] = useState('name@');
  // Kept as state and not worked out from the address, because the moment counts as well as the
  // text. Deleting the end of a complete address shows no error until the field is left.
  const [faulted, setFaulted] = useState(true);
  return (
    <AppTextField
      keyboardType="email-address"
      autoComplete="email"
      autoCapitalize="none"
      label={text('错误状态示例', 'ຕົວຢ່າງຂໍ້ຜິດພາດ')}
      error={faulted ? addressHint(text) : undefined}
      value={address}
      onChangeText={(typed) => {
        setAddress(typed);
        // Tests the new text, because address still holds the previous one during this call. There
        // is no opposite branch: incomplete input leaves the flag as it was, so a shown error
        // stays and a new one waits for the blur.
        if (isCompleteAddress(typed)) setFaulted(false);
      }}
      onBlur={() => setFaulted(!isCompleteAddress(address))}
      testID="form-error"
    />
  );
}
