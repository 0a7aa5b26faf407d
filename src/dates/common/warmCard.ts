/** The look of every card of the date pages; its inner spacing is the caller's. */
export function warmCard(shadowColor: string, backgroundColor: string, borderRadius = 16) {
  return {
    backgroundColor,
    borderRadius,
    shadowColor,
    shadowOffset: { width: 0, height: 6 },
    shadowOpacity: 0.06,
    shadowRadius: 20,
    elevation: 2,
  };
}
