/*
 * Draws the button samples in the state given by the page. Each goes through `sample`, which adds
 * the shared state, the pressed mark and the toggle, and lets a sample's own props win. One id in
 * `on` records which sample is switched on, so pressing another moves the mark. The first section
 * is drawn at once and the others in a deferred render. One sample near the end doesn't toggle but
 * runs a short loading of its own.
 */
import { memo, type ReactNode, useCallback, useDeferredValue, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppLayoutSection } from '../../ui';
import type { ButtonVariant } from '../../ui/button/buttonLook';
import { Note } from '../common/Note';
import { useRunsFor } from '../common/useRunsFor';
import { ButtonSample, type ButtonSampleProps } from './ButtonSample';
import {
  ALIGNMENT_TITLES,
  ICON_USES,
  type InteractionState,
  SHAPES,
  SIZE_LABELS,
  sizeCaption,
  sizesOf,
  USES,
  VARIANTS,
} from './buttonSamples';

const { spacing } = LAYOUT_TOKENS;
/**
 * Time for the loading sample alone, apart from the page-wide loading state.
 */
const LOADING_MS = 1800;

interface ButtonSystemExamplesProps {
  state: InteractionState;
}

/**
 * Leaves out the props that `sample` sets itself, so an override can't replace an id, the page's
 * state or the toggle by mistake.
 */
type Overrides = Omit<ButtonSampleProps, 'id' | 'title' | 'state' | 'isOn' | 'onToggle'>;

/** Every shape, size and variant of the button, and where the app uses them. */
export const ButtonSystemExamples = memo(function ButtonSystemExamples({
  state,
}: ButtonSystemExamplesProps) {
  const { text } = useText();
  const { colors } = useTheme();
  // `link` colours the icon of a circle whose variant has no entry in `iconColors`.
  const { link, defaultButton } = colors.semantic;
  // Holds an id rather than a flag per button, which makes two switched-on samples impossible.
  // Null means none.
  const [on, setOn] = useState<string | null>(null);
  // Works from the previous value, so it needs no dependencies and keeps its identity; a toggle
  // that changed with `on` would redraw every memoized sample. From `page-primary`, pressing
  // `page-secondary` moves the mark, and pressing that again gives null.
  const toggle = useCallback((id: string) => setOn((before) => (before === id ? null : id)), []);
  // Kept apart from `state`, so pressing the loading sample leaves the others as they are. That
  // sample is busy while either this flag or the page's loading state holds.
  const [loading, setLoading] = useState(false);
  // Replaces the toggle on the loading sample, so pressing it never touches `on`. It is kept
  // stable for the same reason as `toggle`.
  const load = useCallback(() => setLoading(true), []);
  useRunsFor(LOADING_MS, loading, () => setLoading(false));
  // The screen opens with what can be seen at first; the hundred buttons below follow.
  const hasRest = useDeferredValue(true, false);

  // The id serves as React key, as the value compared with `on`, and as the test id after a
  // `system-` prefix, so it must be unique on the whole page: two samples sharing one would switch
  // on together. Overrides are spread into separate props, so `memo` compares their values, and a
  // new object literal on each render does no harm. An override that is itself a new object or
  // function each time would defeat it.
  const sample = (id: string, title: string, own?: Overrides) => (
    <ButtonSample
      key={id}
      id={id}
      title={title}
      state={state}
      isOn={on === id}
      onToggle={toggle}
      {...own}
    />
  );
  const note = (content: string) => <Note m3Role="bodySmall">{content}</Note>;
  // The key is needed where sections come from a `map`, so titles must differ among the shapes. It
  // changes with the language and the section then mounts anew, but the switched-on id is held
  // above it and survives.
  const section = (title: string, content: ReactNode) => (
    <AppLayoutSection key={title} title={title}>
      {content}
    </AppLayoutSection>
  );

  // Samples are as narrow as their content unless told otherwise, so full width has to be asked
  // for here.
  const page = { size: 'large', fullWidth: true } as const;
  // Shared by both dialog actions, so the pair can't drift apart in look.
  const dialog = { shape: 'text', variant: 'text', textRole: 'dialogAction' } as const;
  // Used by the circle samples alone. Filled variants need the colour meant for their own
  // background; the rest fall back to `link`. While a sample is disabled or loading, its icon
  // takes the disabled colour instead.
  const iconColors: Partial<Record<ButtonVariant, string>> = {
    primary: defaultButton.text,
    destructive: colors.status.error.onColor,
  };
  // The shape section crosses every shape with its sizes and all variants: (4 × 3 + 2) × 5 = 70
  // samples, as compact has only two sizes. Their ids join the three parts, as in
  // `compact-small-text`. This is the bulk that `hasRest` holds back from the first render.
  return (
    <View testID="button-system-examples" style={styles.sections}>
      <Note>
        {text(
          '通栏按钮统一为胶囊形，圆角随实际高度调整；每个按钮至少预留 48 × 48dp 触摸区域。',
          'ປຸ່ມເຕັມແຖວໃຊ້ຮູບແບບແຄັບຊູນ · ພື້ນທີ່ແຕະຢ່າງໜ້ອຍ 48 × 48dp.',
        )}
      </Note>
      {section(
        text('通栏胶囊与同组操作', 'ປຸ່ມເຕັມແຖວ'),
        <>
          {note(text('页面底部：胶囊 Large · 52dp · R26', 'ແຄັບຊູນ Large · 52dp · R26'))}
          {sample('page-primary', text('下一步', 'ຕໍ່ໄປ'), page)}
          {sample('page-secondary', text('稍后继续', 'ສືບຕໍ່ພາຍຫຼັງ'), {
            ...page,
            variant: 'secondary',
          })}
          {sample('page-destructive', text('删除', 'ລຶບ'), { ...page, variant: 'destructive' })}
          {note(text('抽屉主操作：胶囊 Large · 52dp · R26', 'ແຄັບຊູນ Large · 52dp · R26'))}
          {sample('sheet-primary', text('应用选择', 'ນຳໃຊ້'), page)}
          {note(text('普通容器：胶囊 Medium · 44dp · R22', 'ແຄັບຊູນ Medium · 44dp · R22'))}
          {sample('container-confirm', text('确认', 'ຢືນຢັນ'), { fullWidth: true })}
          {sample('container-cancel', text('取消', 'ຍົກເລີກ'), {
            fullWidth: true,
            variant: 'outlined',
          })}
          {note(
            text(
              '弹窗：Medium 文字按钮，取消在前、操作在后，靠右排列',
              'ກ່ອງ: ປຸ່ມຂໍ້ຄວາມ Medium, ຍົກເລີກກ່ອນ ແລະ ການດຳເນີນການຕາມຫຼັງ, ຈັດຊິດຂວາ',
            ),
          )}
          <View style={styles.dialog}>
            {sample('dialog-cancel', text('取消', 'ຍົກເລີກ'), dialog)}
            {sample('dialog-save', text('保存', 'ບັນທຶກ'), dialog)}
          </View>
        </>,
      )}
      {hasRest && (
        <>
          {section(
            text('文字对齐与换行', 'ການຈັດຂໍ້ຄວາມ'),
            Object.entries(ALIGNMENT_TITLES).map(([id, title]) =>
              sample(id, title, id === 'text-lo' ? { ...page, isLao: true } : page),
            ),
          )}
          {SHAPES.map(([shape, names]) =>
            section(
              text(...names),
              sizesOf(shape).map((size) => (
                <View key={size} style={styles.group}>
                  {note(sizeCaption(shape, size))}
                  <View style={styles.row}>
                    {VARIANTS.map(([variant, title]) =>
                      sample(`${shape}-${size}-${variant}`, text(...title), {
                        shape,
                        size,
                        variant,
                        ...(shape === 'circle' && {
                          accessibilityLabel: `${text(...names)} ${SIZE_LABELS[size]} ${text(...title)}`,
                          icon: 'add',
                          iconColor: iconColors[variant] ?? link,
                        }),
                      }),
                    )}
                  </View>
                </View>
              )),
            ),
          )}
          {section(
            text('交互状态', 'ສະຖານະ'),
            <>
              {note(
                text('按住按钮查看即时反馈；所有状态保持相同尺寸。', 'ແຕະຄ້າງເພື່ອລອງ · ຂະໜາດບໍ່ປ່ຽນ.'),
              )}
              {sample('state-normal', text('正常 · 按住体验', 'ປົກກະຕິ'), {
                fullWidth: true,
                selected: false,
              })}
              {sample('state-focused', text('Focused · 聚焦', 'Focused'), {
                fullWidth: true,
                focused: true,
              })}
              {sample('state-selected', text('Selected · 选中', 'Selected'), {
                fullWidth: true,
                variant: 'secondary',
                selected: true,
              })}
              {sample('state-disabled', text('Disabled · 不可操作', 'Disabled'), {
                fullWidth: true,
                variant: 'outlined',
                disabled: true,
              })}
              {sample('state-loading', text('Loading · 点击体验', 'Loading'), {
                fullWidth: true,
                loading: loading || state === 'loading',
                onPress: load,
              })}
            </>,
          )}
          {section(
            text('业务场景', 'ການນຳໃຊ້'),
            <>
              {USES.map(({ id, title, shape, size }) =>
                sample(`usage-${id}`, text(...title), {
                  shape,
                  size,
                  fullWidth: shape === 'rounded',
                  variant: id === 'filter' ? 'secondary' : 'primary',
                }),
              )}
              <View style={styles.row}>
                {ICON_USES.map(({ id, title, icon }) =>
                  sample(`usage-${id}`, text(...title), {
                    shape: 'circle',
                    variant: 'secondary',
                    icon,
                  }),
                )}
              </View>
              <View style={styles.row}>
                {sample('usage-view-all', text('查看全部', 'ເບິ່ງທັງໝົດ'), {
                  shape: 'text',
                  variant: 'text',
                })}
                {sample('usage-clear', text('清除', 'ລຶບ'), { shape: 'text', variant: 'text' })}
              </View>
            </>,
          )}
        </>
      )}
    </View>
  );
});

/**
 * Rows wrap, so the five variants of one size also fit a narrow screen.
 */
const styles = StyleSheet.create({
  sections: { gap: spacing.section },
  group: { gap: spacing.tight },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.tight },
  dialog: { flexDirection: 'row', justifyContent: 'flex-end' },
});
