/** The parts of the external maps script that are used here. */
export interface MapsScript {
  readonly Map: new (element: HTMLElement, options: object) => ShopsMap;
  readonly Marker: new (options: object) => Marker;
  readonly InfoWindow: new (options: { readonly content: Node }) => {
    open(options: { readonly map: ShopsMap; readonly anchor: Marker }): void;
  };
  readonly LatLngBounds: new () => { extend(point: Point): void };
  readonly Size: new (width: number, height: number) => object;
  readonly Point: new (x: number, y: number) => object;
  /** Only available with an API key. */
  readonly places?: {
    readonly PlacesService: new (map: ShopsMap) => {
      nearbySearch(
        request: object,
        callback: (places: readonly Place[] | null, status: string) => void,
      ): void;
    };
  };
}

export interface ShopsMap {
  fitBounds(bounds: object): void;
}

interface Marker {
  addListener(event: 'click', listener: () => void): void;
}

/** An object with `lat` and `lng`, or an instance of the script's own class. */
export type Point = object;

export interface Place {
  readonly name: string;
  /** The address. */
  readonly vicinity: string;
  readonly geometry: { readonly location: Point };
}
