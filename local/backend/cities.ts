/** Post code, place, latitude, longitude. */
const ROWS: [string, string, number, number][] = [
  ['8001', 'Zürich', 47.3717, 8.5423],
  ['8002', 'Zürich', 47.3622, 8.5308],
  ['8005', 'Zürich', 47.388, 8.521],
  ['8032', 'Zürich', 47.366, 8.565],
  ['8050', 'Zürich', 47.411, 8.544],
  ['8400', 'Winterthur', 47.499, 8.729],
  ['8610', 'Uster', 47.347, 8.72],
  ['8800', 'Thalwil', 47.292, 8.564],
  ['8820', 'Wädenswil', 47.227, 8.669],
  ['8600', 'Dübendorf', 47.397, 8.618],
  ['8953', 'Dietikon', 47.404, 8.4],
  ['3000', 'Bern', 46.948, 7.4474],
  ['3007', 'Bern', 46.939, 7.435],
  ['3014', 'Bern', 46.962, 7.456],
  ['3600', 'Thun', 46.758, 7.628],
  ['2502', 'Biel/Bienne', 47.1368, 7.2468],
  ['3400', 'Burgdorf', 47.059, 7.628],
  ['3800', 'Interlaken', 46.6863, 7.8632],
  ['4001', 'Basel', 47.556, 7.588],
  ['4051', 'Basel', 47.551, 7.585],
  ['4125', 'Riehen', 47.579, 7.647],
  ['4410', 'Liestal', 47.484, 7.734],
  ['4500', 'Solothurn', 47.208, 7.537],
  ['4600', 'Olten', 47.349, 7.903],
  ['5000', 'Aarau', 47.3925, 8.0442],
  ['5400', 'Baden', 47.473, 8.306],
  ['6003', 'Luzern', 47.05, 8.305],
  ['6010', 'Kriens', 47.035, 8.276],
  ['6300', 'Zug', 47.166, 8.515],
  ['6430', 'Schwyz', 47.021, 8.653],
  ['6460', 'Altdorf', 46.88, 8.644],
  ['6500', 'Bellinzona', 46.193, 9.024],
  ['6600', 'Locarno', 46.17, 8.799],
  ['6900', 'Lugano', 46.0037, 8.9511],
  ['6850', 'Mendrisio', 45.87, 8.981],
  ['7000', 'Chur', 46.8508, 9.532],
  ['7270', 'Davos Platz', 46.802, 9.836],
  ['7500', 'St. Moritz', 46.498, 9.839],
  ['8200', 'Schaffhausen', 47.697, 8.634],
  ['8500', 'Frauenfeld', 47.556, 8.898],
  ['8640', 'Rapperswil SG', 47.226, 8.818],
  ['8750', 'Glarus', 47.041, 9.068],
  ['9000', 'St. Gallen', 47.4245, 9.3767],
  ['9050', 'Appenzell', 47.331, 9.41],
  ['9100', 'Herisau', 47.386, 9.279],
  ['9500', 'Wil SG', 47.462, 9.045],
  ['1003', 'Lausanne', 46.5197, 6.6323],
  ['1018', 'Lausanne', 46.538, 6.626],
  ['1110', 'Morges', 46.511, 6.498],
  ['1201', 'Genève', 46.21, 6.142],
  ['1205', 'Genève', 46.192, 6.146],
  ['1227', 'Carouge GE', 46.184, 6.139],
  ['1260', 'Nyon', 46.383, 6.239],
  ['1400', 'Yverdon-les-Bains', 46.778, 6.641],
  ['1630', 'Bulle', 46.619, 7.057],
  ['1700', 'Fribourg', 46.8065, 7.162],
  ['1800', 'Vevey', 46.463, 6.843],
  ['1820', 'Montreux', 46.433, 6.911],
  ['1870', 'Monthey', 46.254, 6.948],
  ['1920', 'Martigny', 46.103, 7.073],
  ['1950', 'Sion', 46.233, 7.36],
  ['3900', 'Brig', 46.316, 7.988],
  ['3920', 'Zermatt', 46.0207, 7.7491],
  ['3930', 'Visp', 46.294, 7.881],
  ['2000', 'Neuchâtel', 46.99, 6.929],
  ['2300', 'La Chaux-de-Fonds', 47.103, 6.826],
  ['2800', 'Delémont', 47.365, 7.344],
];

/**
 * The id is the position in `ROWS` plus one: the first row gets 1. A row inserted in the middle
 * shifts the ids of those after it, one added at the end leaves them alone. The name of a place is
 * no key, since Zürich, Bern and others stand there with several post codes; within this table the
 * post code is unique.
 */
export const CITIES = ROWS.map(([zipcode, city, latitude, longitude], index) => ({
  id: index + 1,
  city,
  zipcode,
  latitude,
  longitude,
}));

/**
 * The least that `distance` needs. Cities, providers' locations and the place of a search all fit
 * without conversion.
 */
interface Place {
  latitude: number;
  longitude: number;
}

/** Kilometres; the country is small enough to count as flat. Who has no place is far away. */
export function distance(from: Place | null | undefined, to: Place): number {
  // Infinity is greater than any finite radius, so a provider without a location drops out of a
  // search around a place.
  if (!from) return Infinity;
  // Kilometres for one degree of latitude. Degrees of longitude are narrower, by the cosine of the
  // latitude of `to`. From Bern 3000 to Zürich 8001 that is about 47 km north and 82 km east,
  // together about 95. When distances are compared, `to` should be the same place for all of them,
  // so that they share one scale.
  const degree = 111.2;
  return Math.hypot(
    (from.latitude - to.latitude) * degree,
    (from.longitude - to.longitude) * degree * Math.cos((to.latitude * Math.PI) / 180),
  );
}
