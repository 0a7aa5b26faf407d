/*
 * Builds the catalogue's table of contents: groups with a bilingual title, each listing pages by
 * id, title and a function that returns the page component. The table is constant and renders
 * nothing; whoever reads it picks an item and calls its `page`.
 */
import type { TextPair } from '../core/i18n/useText';
import { ButtonCatalog } from './buttons/ButtonCatalog';
import { CardCatalog } from './cards/CardCatalog';
import { ColorSurfaceCatalog } from './colors/ColorSurfaceCatalog';
import type { CatalogPage } from './common/catalogPage';
import { FeedbackCatalog } from './feedback/FeedbackCatalog';
import { FormCatalog } from './forms/FormCatalog';
import { InteractionCatalog } from './interaction/InteractionCatalog';
import { LayoutCatalog } from './layout/LayoutCatalog';
import { ListCatalog } from './lists/ListCatalog';
import { NavigationCatalog } from './navigation/NavigationCatalog';
import { OverlayCatalog } from './overlays/OverlayCatalog';
import { TypographyCatalog } from './typography/TypographyCatalog';

interface CatalogItem {
  /**
   * Distinct across all the groups, not just within one, so an id alone identifies a page.
   */
  id: string;
  /**
   * The Chinese wording comes first and the Lao second; swapping them would still compile, since
   * both are strings.
   */
  title: TextPair;
  /** The module of the page runs when somebody first opens it. */
  page: () => CatalogPage;
}

interface CatalogGroup {
  title: TextPair;
  items: readonly CatalogItem[];
}

/**
 * The order of groups and items is part of the data, as no field states a position.
 */
export const CATALOG_GROUPS: readonly CatalogGroup[] = [
  {
    title: ['基础', 'ພື້ນຖານ'],
    items: [
      {
        id: 'colors',
        title: ['色彩与表面', 'ສີ ແລະ ພື້ນຜິວ'],
        // The arrow function puts off reading the imported component until it is called. It
        // returns the component itself, not a rendered element, so the caller still has to render
        // it and supply its props.
        page: () => ColorSurfaceCatalog,
      },
      {
        id: 'typography',
        title: ['字体与排版', 'ຕົວອັກສອນ'],
        page: () => TypographyCatalog,
      },
      {
        id: 'layout',
        title: ['布局与间距', 'ໂຄງສ້າງ ແລະ ໄລຍະຫ່າງ'],
        page: () => LayoutCatalog,
      },
    ],
  },
  {
    title: ['内容与操作', 'ເນື້ອຫາ ແລະ ການດຳເນີນການ'],
    items: [
      {
        id: 'all-buttons',
        title: ['按钮', 'ປຸ່ມ'],
        page: () => ButtonCatalog,
      },
      {
        id: 'cards',
        title: ['卡片', 'ບັດ'],
        page: () => CardCatalog,
      },
      {
        id: 'lists',
        title: ['列表与列表项', 'ລາຍການ ແລະ ແຖວລາຍການ'],
        page: () => ListCatalog,
      },
      {
        id: 'all-forms',
        title: ['表单与输入', 'ແບບຟອມ ແລະ ການປ້ອນ'],
        page: () => FormCatalog,
      },
    ],
  },
  {
    title: ['导航与反馈', 'ການນຳທາງ ແລະ ສະຖານະ'],
    items: [
      {
        id: 'navigation',
        title: ['导航', 'ການນຳທາງ'],
        page: () => NavigationCatalog,
      },
      {
        id: 'overlays',
        title: ['弹窗、抽屉与选择', 'ກ່ອງ ແລະ ການເລືອກ'],
        page: () => OverlayCatalog,
      },
      {
        id: 'feedback',
        title: ['反馈与状态', 'ຂໍ້ຄວາມ ແລະ ສະຖານະ'],
        page: () => FeedbackCatalog,
      },
      {
        id: 'interaction',
        title: ['交互与动效', 'ການໂຕ້ຕອບ ແລະ ການເຄື່ອນໄຫວ'],
        page: () => InteractionCatalog,
      },
    ],
  },
];
