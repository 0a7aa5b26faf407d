// What the pages of the wallet are put together from.
export { ListRow, type ListRowProps, RowCard } from './ListRow';
export { layout, useIsTight } from './layout';
export { Pager } from './Pager';
export { LoadingHint, readStateView } from './readStateView';
export { IdButton, RecordId, SupportLink } from './recordLinks';
export { Segments } from './Segments';
export { CardGlow, Summary } from './Summary';
export { Chip, Disc, Glyph, SymbolHint, Tile } from './symbols';
export { type Tint, useTint } from './tints';
export { Figure, Heading, Hint, WalletText } from './typography';
export { WalletButton, WalletLink } from './WalletButton';
export { Divided, Section, useCardLook, WalletCard, WalletDivider } from './WalletCard';
export { Cells, WalletAmount, WalletField } from './WalletField';
export { WalletNotice } from './WalletNotice';
export { WalletSkeleton } from './WalletSkeleton';
