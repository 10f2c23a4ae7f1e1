/**
 * Runs in the page instead of the external maps: draws invented streets with markers, and searches for places on
 * the platform. Sent to the browser as source text, so it must not use anything outside of this function.
 */
export function mapsScript(places: string): void {
  interface Point {
    readonly lat: number;
    readonly lng: number;
  }
  interface Icon {
    readonly url: string;
    readonly scaledSize: { readonly width: number; readonly height: number };
  }
  interface Marking {
    readonly map: MapView;
    readonly position: Point;
    readonly icon: Icon;
    readonly title?: string;
  }
  type Style = Partial<CSSStyleDeclaration>;

  // Side of a street tile in pixels. The world is one tile wide at zoom 0, and doubles with each
  // step.
  const TILE = 256;
  // Must not contain double quotes, because `draw` puts it between them in `url("…")`. A `#` is
  // written as `%23`, since it would otherwise start the fragment of the URL. The wide streets
  // leave the tile at the middle of its edges, so they continue in the next one.
  const STREETS =
    "data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' width='256' height='256'%3E" +
    "%3Crect width='256' height='256' fill='%23e9ece4'/%3E%3Crect x='150' y='20' width='86' height='76' fill='%23c9e2c0'/%3E" +
    "%3Cg fill='none' stroke='%23fff'%3E%3Cpath stroke-width='16' d='M0 128H256M128 0V256'/%3E" +
    "%3Cpath stroke-width='7' d='M0 40H128M64 0V128M128 190H256M190 128V256M0 210 128 150'/%3E%3C/g%3E%3C/svg%3E";

  const add = <K extends keyof HTMLElementTagNameMap>(parent: HTMLElement, tag: K, style: Style) => {
    const element = document.createElement(tag);
    Object.assign(element.style, style);
    parent.append(element);
    return element;
  };

  /** All positions are in pixels of the whole world map at the current zoom. */
  class MapView {
    readonly frame: HTMLElement;
    /**
     * Run by `draw`, one for each held element, to place it again after the map has moved.
     */
    private readonly redrawCallbacks: (() => void)[] = [];
    private center: Point;
    private zoom: number;

    constructor(element: HTMLElement, { center, zoom }: { center: Point; zoom: number }) {
      element.replaceChildren();
      const style: Style = { position: 'relative', height: '100%', overflow: 'hidden', cursor: 'grab' };
      // Without `touchAction`, the browser would take a finger's drag for scrolling and end the
      // pointer events.
      this.frame = add(element, 'div', { ...style, touchAction: 'none' });
      this.center = center;
      this.zoom = zoom;
      // The centre moves against the pointer, so the map follows it: dragging 30 pixels to the
      // right moves the centre 30 pixels to the left. `buttons` is 0 while nothing is pressed.
      this.frame.addEventListener('pointermove', ({ buttons, movementX, movementY }) => {
        if (buttons) this.move(-movementX, -movementY);
      });
      const bar = add(this.frame, 'div', { position: 'absolute', right: '8px', bottom: '8px', zIndex: '2' });
      for (const [sign, step] of [
        ['+', 1],
        ['−', -1],
      ] as const) {
        const button = add(bar, 'button', {
          display: 'block',
          width: '44px',
          height: '44px',
          fontSize: '20px',
        });
        Object.assign(button, { type: 'button', textContent: sign });
        // Reads centre and zoom at the click, so it continues from where the map was dragged.
        // `show` keeps the zoom in its range.
        button.addEventListener('click', () => this.show(this.center, this.zoom + step));
      }
      this.draw();
    }

    /**
     * Starts at the closest zoom and steps out until the points fit with 40 pixels to spare on
     * each side. For points 0.01 degrees of longitude apart in a frame 400 pixels wide, the limit
     * is 320: zoom 16 needs 466 pixels, zoom 15 needs 233 and fits, if the height does too.
     */
    fitBounds({ points }: Bounds): void {
      const latitudes = points.map(({ lat }) => lat);
      const longitudes = points.map(({ lng }) => lng);
      const southWest = { lat: Math.min(...latitudes), lng: Math.min(...longitudes) };
      const northEast = { lat: Math.max(...latitudes), lng: Math.max(...longitudes) };
      const center = {
        lat: (southWest.lat + northEast.lat) / 2,
        lng: (southWest.lng + northEast.lng) / 2,
      };
      let zoom = 20;
      const isSeen = () => {
        const [right, top] = this.pixels(northEast, zoom);
        const [left, bottom] = this.pixels(southWest, zoom);
        const { clientWidth, clientHeight } = this.frame;
        return right - left < clientWidth - 80 && bottom - top < clientHeight - 80;
      };
      // Stops at 3 even if the points don't fit, the same lower limit as in `show`.
      while (zoom > 3 && !isSeen()) zoom--;
      this.show(center, zoom);
    }

    /** Keeps an element at a position on the map. */
    hold(element: HTMLElement, point: Point): void {
      // The position in the frame is the point's pixel on the world map minus that of the frame's
      // top left corner.
      const move = () => {
        const [[x, y], [left, top]] = [this.pixels(point), this.corner()];
        Object.assign(element.style, { left: `${x - left}px`, top: `${y - top}px` });
      };
      this.redrawCallbacks.push(move);
      // Places the element at once, because a redraw may not follow soon.
      move();
    }

    /**
     * Dragging, the zoom buttons and `fitBounds` all change the view through here, so the zoom
     * stays from 3 to 20 and the held elements move along.
     */
    private show(center: Point, zoom: number): void {
      this.center = center;
      this.zoom = Math.min(20, Math.max(3, zoom));
      this.draw();
    }

    /**
     * Turns pixels into degrees. At zoom 3 the world is 2048 pixels wide, so 256 pixels are 45
     * degrees of longitude. The projection stretches latitudes away from the equator, which the
     * cosine undoes closely enough for small steps: at 60 degrees, a pixel covers half as much.
     */
    private move(x: number, y: number): void {
      const size = TILE * 2 ** this.zoom;
      const { lat, lng } = this.center;
      const height = (y / size) * 360 * Math.cos((lat * Math.PI) / 180);
      // Latitude is subtracted because pixels count downwards, towards the south.
      this.show({ lat: lat - height, lng: lng + (x / size) * 360 }, this.zoom);
    }

    private draw(): void {
      const [left, top] = this.corner();
      // Shifts the repeated tile by the remainder, so the streets move with the map. With the left
      // edge at pixel 1000 the shift is -232.
      this.frame.style.background = `url("${STREETS}") ${-(left % TILE)}px ${-(top % TILE)}px`;
      this.redrawCallbacks.forEach((redraw) => redraw());
    }

    /**
     * Measures the frame on each call, so a new size takes effect with the next redraw.
     */
    private corner(): [number, number] {
      const [x, y] = this.pixels(this.center);
      return [x - this.frame.clientWidth / 2, y - this.frame.clientHeight / 2];
    }

    /**
     * The Web Mercator projection, with the origin in the north west. At zoom 3, latitude and
     * longitude 0 give 1024, 1024. `fitBounds` passes its own zoom to try one without changing the
     * map.
     */
    private pixels({ lat, lng }: Point, zoom = this.zoom): [number, number] {
      const size = TILE * 2 ** zoom;
      const height = Math.asinh(Math.tan((lat * Math.PI) / 180)) / Math.PI;
      return [((lng + 180) / 360) * size, ((1 - height) / 2) * size];
    }
  }

  // Just collects points. `fitBounds` works out their edges.
  class Bounds {
    readonly points: Point[] = [];
    extend(point: Point): void {
      this.points.push(point);
    }
  }

  class Marker {
    readonly element: HTMLElement;
    readonly position: Point;

    constructor({ map, position, icon, title }: Marking) {
      const { width, height } = icon.scaledSize;
      this.position = position;
      // A marker with a title can be focused and pressed, one without is a plain picture. The area
      // stays 44 pixels wide whatever the icon's size, and the translation puts its middle on the
      // position instead of its corner.
      this.element = add(map.frame, title ? 'button' : 'div', {
        position: 'absolute',
        width: '44px',
        height: '44px',
        border: '0',
        background: `url("${icon.url}") center / ${width}px ${height}px no-repeat`,
        translate: '-50% -50%',
      });
      if (title) Object.assign(this.element, { type: 'button', title });
      map.hold(this.element, position);
    }

    addListener(event: string, listener: () => void): void {
      this.element.addEventListener(event, listener);
    }
  }

  class InfoWindow {
    /**
     * Shared by all windows, so opening one closes the one before.
     */
    static shown: HTMLElement | undefined;
    private readonly content: Node;

    constructor({ content }: { content: Node }) {
      this.content = content;
    }

    open({ map, anchor }: { map: MapView; anchor: Marker }): void {
      InfoWindow.shown?.remove();
      // The translation centres the box above the marker, with its lower edge 18 pixels over the
      // position.
      const box = add(map.frame, 'div', {
        position: 'absolute',
        zIndex: '1',
        padding: '8px 12px',
        borderRadius: '8px',
        background: '#fff',
        color: '#10201a',
        boxShadow: '0 2px 8px rgb(0 0 0 / 30%)',
        translate: '-50% calc(-100% - 18px)',
      });
      // Moves the node instead of copying it, so a window can be opened again with the same
      // content.
      box.append(this.content);
      map.hold(box, anchor.position);
      InfoWindow.shown = box;
    }
  }

  class PlacesService {
    async nearbySearch(
      { location, name, radius }: { location: Point; name: string; radius: number },
      callback: (found: unknown, status: string) => void,
    ): Promise<void> {
      // Spreads the location, because the server reads `lat` and `lng` as separate parameters.
      const query = new URLSearchParams({ ...location, name, radius } as never);
      const response = await fetch(`${places}?${query}`).catch(() => null);
      // A failed request and an error status look the same to the caller: null with `ERROR`.
      if (!response?.ok) return callback(null, 'ERROR');
      const found = await response.json();
      callback(found, found.length ? 'OK' : 'ZERO_RESULTS');
    }
  }

  class Size {
    readonly width: number;
    readonly height: number;
    constructor(width: number, height: number) {
      this.width = width;
      this.height = height;
    }
  }

  // The client configures the script through the query of its address, which can be read only
  // while the script first runs.
  const query = new URL((document.currentScript as HTMLScriptElement).src).searchParams;
  // The search needs a key that isn't empty and exactly `places` as the libraries. Otherwise
  // `google.maps.places` is missing.
  const withPlaces = query.get('libraries') === 'places' && query.get('key');
  // `Size` also serves as `Point`, since both are made from two numbers.
  const maps = { Map: MapView, Marker, InfoWindow, LatLngBounds: Bounds, Size, Point: Size };
  Object.assign(window, { google: { maps: { ...maps, ...(withPlaces && { places: { PlacesService } }) } } });
  // Has to come last, because the callback may use `google` at once. Without a callback of that
  // name, nothing happens.
  (window as unknown as Record<string, () => void>)[query.get('callback')!]?.();
}
