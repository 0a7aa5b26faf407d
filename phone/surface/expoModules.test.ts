import { definitionIn } from './expoModules';
import { kotlinTypes } from './kotlinTypes';

const MODULE = `
private const val FINISHED = "onFinished"

class PlayerModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("Player")
    Constants("formats" to listOf("{", "}"))
    Events(FINISHED, "onProgress")
    AsyncFunction("open") Coroutine { uri: Uri, options: Map<String, Int>? -> open(uri) { it } }
    AsyncFunction("close", this@PlayerModule::close)
    Function("hint") { "\${names.map { "Function(\\"no\\")" }}" }
    OnDestroy { Function("never") { } }
    Class(Track::class) {
      Constructor { uri: String -> Track(uri) }
      Property("volume") { track: Track -> track.volume }.set { track: Track, to: Float -> }
      Property("id") { track: Track -> track.id }
      Function("play") { track: Track, from: Double? -> track.play(from) }
    }
    View(PlayerView::class) {
      Prop("muted") { view: PlayerView, muted: Boolean -> view.muted = muted }
    }
  }
  private fun close(force: Boolean, promise: Promise) {}
}`;

test('a module offers what its definition says, and nothing from the code around it', () => {
  expect(definitionIn(MODULE)).toMatchObject({
    name: 'Player',
    constants: ['formats'],
    events: ['onFinished', 'onProgress'],
    functions: {
      open: { isAsync: true, takes: ['Uri', 'Map<String, Int>?'] },
      close: { isAsync: true, takes: ['Boolean'] },
      hint: { isAsync: false, takes: [] },
    },
    classes: {
      Track: {
        constructorTakes: ['String'],
        properties: { volume: true, id: false },
        functions: { play: { takes: ['Double?'] } },
      },
    },
    views: { default: { props: { muted: 'Boolean' } } },
  });
  expect(Object.keys(definitionIn(MODULE)?.functions ?? {})).toEqual(['open', 'close', 'hint']);
});

test('enums are known by what scripts send, records by their fields', () => {
  const source = `
enum class Quality(val value: String) : Enumerable { LOW("low"), HIGH(value = "high"); fun x() {} }
enum class Level(val value: Int) { NONE(0), ALL(2) }
enum class Side { LEFT, RIGHT }
data class Options(
  @Field @Required val quality: Quality,
  @Field("max") val maximum: Int? = null,
) : Record`;
  expect(kotlinTypes(source)).toEqual({
    Quality: { kind: 'enum', values: ['low', 'high'] },
    Level: { kind: 'enum', values: [0, 2] },
    Side: { kind: 'enum', values: ['LEFT', 'RIGHT'] },
    Options: {
      kind: 'record',
      fields: { quality: { type: 'Quality', needed: true }, max: { type: 'Int?', needed: false } },
    },
  });
});
