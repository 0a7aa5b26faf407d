/*
 * Draws an author as a circle holding either a photo or the first glyph of the name. The choice
 * rests on what `avatarPhoto` returns, and a missing author falls through to the glyph branch.
 */
import { type ColorValue, StyleSheet, View } from 'react-native';
import { socialImageUrl } from '../../core/images/socialImages';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { SocialAuthor } from '../../social/api/postRecords';
import { Text } from '../../social/kit/Text';
import { firstGlyph } from '../../ui/people/avatar';
import { ProfileGradient } from './ProfileGradient';
import { ProtectedMedia } from './ProtectedMedia';
import { avatarPhoto } from './postRules';

interface AuthorAvatarProps {
  readonly author: SocialAuthor | null | undefined;
  /**
   * Sets width and height; half of it is the radius, so 40 gives a radius of 20.
   */
  readonly size?: number | undefined;
  readonly surfaceColor?: ColorValue | undefined;
  /** An initial stands on the partner page's gradient. */
  readonly partner?: boolean | undefined;
}

export function AuthorAvatar({ author, size = 40, surfaceColor, partner }: AuthorAvatarProps) {
  const { surfaceContainer, semantic } = useTheme().colors;
  // One colour serves both the circle and the photo's surface, so the two match.
  const backgroundColor = surfaceColor ?? surfaceContainer;
  // An empty name still gives the photo a string label, and in the other branch leads to '?' when
  // no glyph comes back.
  const name = author?.display_name ?? '';
  const photo = avatarPhoto(author);
  return (
    <View
      style={[
        styles.circle,
        { width: size, height: size, borderRadius: size / 2, backgroundColor },
      ]}
    >
      {!photo && partner && <ProfileGradient kind="avatar" />}
      {photo ? (
        <ProtectedMedia
          small
          path={socialImageUrl(photo, 'avatar')}
          label={name}
          surfaceColor={backgroundColor}
        />
      ) : (
        <Text
          bold
          colorVariant="accent"
          allowFontScaling={false}
          style={partner && { color: semantic.partnerProfile.surface }}
        >
          {firstGlyph(name) || '?'}
        </Text>
      )}
    </View>
  );
}

/**
 * Hidden overflow cuts the square photo or gradient to the circle.
 */
const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
